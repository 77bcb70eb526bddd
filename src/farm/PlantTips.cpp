#include "farm/PlantTips.h"

#include "config/TextOf.h"
#include "core/time/TimeStringFormat.h"
#include "farm/PlantIconDisp.h"
#include "items/goods/ID.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"

REFLECT(PlantTips, Component, nameTxt, descTxt, timeTxt, m_LockContent, Time)

void PlantTips::Open(const Vd_plant_cropConfig& seed, Vec3 place)
{
  const bool isOpen = PlantIconDisp::IsAvailable(seed);
  const int level = PlantIconDisp::LevelOf(seed);
  nameTxt->SetText(ID::ItemName(seed.seedId));
  descTxt->object()->SetActive(isOpen);
  Time->SetActive(isOpen);
  m_LockContent->object()->SetActive(!isOpen);
  if (isOpen) {
    descTxt->SetText(ID::ItemDescription(seed.seedId));
    timeTxt->SetText(TimeStringFormat::Format(seed.growth, TimeStringFormat::Mode_Simple));
  } else if (UserDataManager::Automatic()->UserLevel() < level) {
    m_LockContent->SetText(TextOf("extensions_unlockLevel", {level}));
  } else {
    m_LockContent->SetText(TextOf("unlock_collect"));
  }
  object()->SetPosition(place);
  object()->SetActive(true);
}
