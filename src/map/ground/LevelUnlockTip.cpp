/*
 * Shows a sign on a piece of land and reacts to taps on it. InitDo places the sign and picks its
 * picture from the level that the land needs. OnClicked looks the land up again, as it may have
 * changed since, and then renews the town, shows a message or opens the window for unlocking.
 */
#include "map/ground/LevelUnlockTip.h"

#include "core/news/Session.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/town/BlockProxy.h"
#include "items/town/TownLook.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ManipulateUI.h"
#include "platform/base/Reflection.h"
#include "render/ThingDepthManager.h"

REFLECT(LevelUnlockTip, ThingCtrller, m_Sprite, m_Level)

Ref<ManipulateUI> LevelUnlockTip::manipulateUI;

void LevelUnlockTip::InitDo(int blockID, const Grid& at)
{
  blockId = blockID;
  cell_ = at;
  object()->localPosition = Vec3(cell_.Position());
  // The cell has to be set before this, since sGrid() and eGrid() answer from it.
  ThingDepthManager::Instance()->AddStaticThing(this, true);
  const auto block = BlockProxy::Automatic()->GetBlockById(blockId);
  const bool isOpen = block && block->needLevel <= TownLook::Level();
  if (m_Sprite) m_Sprite->SetSprite(isOpen ? "sign_open" : "sign_level");
  // The number appears only on land that needs a higher level.
  if (!m_Level || isOpen || !block) return;
  m_Level->text = std::to_string(block->needLevel);
  m_Level->object()->SetActive(true);
}

void LevelUnlockTip::OnClicked()
{
  ThingCtrller::OnClicked();
  const auto block = BlockProxy::Automatic()->GetBlockById(blockId);
  if (!block || !MapCtrller::I) return;
  // The land is open already, so the sign is out of date.
  if (block->bUnlock) return TownLook::Renew();
  MapCtrller::I->ShowBlockEdge(true, blockId);
  const bool isOpen = block->isReachLevel();
  if (!isOpen || !Session::Available()) {
    PlayScale();
    // The default click sound is switched off for this class, so this branch plays its own.
    SoundFX::Instance()->PlayFx(Sound::Sound_Building_ClickDefault);
    return Tell::Message(isOpen ? block->Name() : block->WhenItOpens());
  }
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::LevelUnlockUI)->Open({blockId});
  if (manipulateUI) manipulateUI->OnLevelUnlockOpened();
}
