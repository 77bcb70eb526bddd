/*
 * Fills the tip for a seed and shows it beside the icon: with description and growing time if the
 * player has the level and has collected the seed, otherwise with the reason why it is locked.
 */
#include "farm/PlantTips.h"

#include "config/TextOf.h"
#include "core/time/TimeStringFormat.h"
#include "farm/PlantProxy.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"

REFLECT(PlantTips, Component, nameTxt, descTxt, timeTxt, m_LockContent, Time)

void PlantTips::Open(int seedId, const Ref<Object>& icon, Vec3 offset, int unlockLevel, bool isCollected)
{
  const auto* seed = PlantProxy::RowOf(seedId);
  const bool isReached = UserDataManager::Automatic()->UserLevel() >= unlockLevel;
  const bool isOpen = isReached && isCollected;
  nameTxt->SetText(ID::ItemName(seedId));
  descTxt->object()->SetActive(isOpen);
  Time->SetActive(isOpen);
  m_LockContent->object()->SetActive(!isOpen);
  // Only one reason is shown, and the level comes first: at level 8, a seed for level 10 that
  // isn't collected either names just the level.
  if (isOpen) {
    descTxt->SetText(ID::ItemDescription(seedId));
    timeTxt->SetText(TimeStringFormat::Format(seed ? seed->growth : 0, TimeStringFormat::Mode_Simple));
  } else if (!isReached) {
    m_LockContent->SetText(TextOf("extensions_unlockLevel", {unlockLevel}));
  } else {
    m_LockContent->SetText(TextOf("unlock_collect"));
  }
  object()->SetPosition(icon->ToWorld(offset));
  object()->SetActive(true);
}
