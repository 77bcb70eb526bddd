/*
 * Fills a window with the name, icon and rewards of the item that CollectorProxy holds as current,
 * and pays those rewards. Payment hangs on the proxy's isRewardDue, which OnOpen reads and clears
 * in one step, so a second OnOpen shows the same cells without giving them again.
 */
#include "collection/CollectorSuccessPanel.h"

#include <utility>

#include "collection/CollectorEvent.h"
#include "collection/CollectorProxy.h"
#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "ui/tips/GainCells.h"

REFLECT(CollectorSuccessPanel, UIBasePanel, nameTxt, icon, rewardGrid)

void CollectorSuccessPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  auto* const holder = CollectorProxy::Instance();
  idConfig = ConfigManager::Find(&Module_item_defConfig::itemDefId, holder->currentItemID);
  // Closing here comes before isRewardDue is read, so for an unknown id the flag stays set.
  if (!idConfig) return Close();
  nameTxt->SetText(TextOf(idConfig->name));
  icon->spriteName = ID::IIcon(idConfig->itemDefId);
  icon->MakePixelPerfect();
  icon->object()->localScale = {0.85f, 0.85f, 1};
  const auto gains = GainCells::Of(idConfig->collectionRewards);
  GainCells::Show(rewardGrid, &gains);
  // OnOpen also runs when the window comes back after another one has hidden it.
  if (std::exchange(holder->isRewardDue, false)) {
    SoundFX::Instance()->PlayFx(Sound::Sound_Button_Success_6);
    GainCells::Give(rewardGrid, &gains);
  }
  Messenger::Broadcast(CollectorEvent::UpdateItem);
}
