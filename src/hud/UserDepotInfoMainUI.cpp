/*
 * Drives one strip that slides in, counts the items arriving in a depot and slides out after a
 * pause. `OnItemChanged` prepares the numbers and starts the slide, a flying item is sent to the
 * strip's resting place, and `Land` raises the count. `Update` runs both the slide and the pause
 * from one deadline, `m_StateEndTime`, and `m_IsTweenFinished` tells which of them it belongs to.
 * `SetDepotId` has to come first, because changes for another depot are ignored.
 */
#include "hud/UserDepotInfoMainUI.h"

#include <algorithm>

#include "core/grid/CommonItemID.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ID.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT_RECORD(UserDepotInfoMainUI::IDMap, id, res)
REFLECT(UserDepotInfoMainUI, Component, m_TweenRoot, m_TweenBeginPos, m_TweenEndPos, m_TweenCurve,
        m_TweenDuration, m_ShowDuration, m_PBProgress, m_SpriteProgress, m_SpriteDepotIcon, m_LBDepotCount,
        m_ListIDMap)

namespace {

int LimitOf(const DepotInfoPtr& depot)
{
  return depot ? depot->depotConfig->itemLimit : 0;
}

}  // namespace

void UserDepotInfoMainUI::Awake()
{
  // Only an empty list gets these two entries, so a list that was filled beforehand replaces them
  // completely.
  if (m_ListIDMap.empty())
    m_ListIDMap = {{CommonItemID::ProductWarehouse, "icon_warehouse1"},
                   {CommonItemID::FlowerWarehouse, "icon_warehouse2"}};
}

// Loads the amount and the limit but draws nothing. The label and the bar follow at the next
// `__RefreshDepotInfo`.
void UserDepotInfoMainUI::SetDepotId(int id)
{
  m_DepotId = id;
  const DepotInfoPtr depot = DepotProxy::Instance()->GetDepotByDepotType(id);
  m_CurrCount = depot ? depot->itemsAmount() : 0;
  m_MaxCount = LimitOf(depot);
}

void UserDepotInfoMainUI::Show()
{
  if (m_IsShowing) {
    // During the slide the deadline belongs to the slide, so the pause is only extended once the
    // strip has arrived.
    if (m_IsTweenFinished) __ResetHideBeginTime();
    return;
  }
  m_IsShowing = true;
  m_IsTweenFinished = false;
  m_StateEndTime = Clock::realTime + m_TweenDuration;
  if (m_TweenRoot) m_TweenRoot->SetActive(true);
}

void UserDepotInfoMainUI::Hide()
{
  // With -1 the next `Expect` redraws the numbers even for the same building, and an item that
  // lands during the slide out leaves them alone.
  m_CurrBuildingDefId = -1;
  m_IsShowing = m_IsTweenFinished = false;
  m_StateEndTime = Clock::realTime + m_TweenDuration;
}

void UserDepotInfoMainUI::Update()
{
  if (!m_IsTweenFinished) {
    __ShowHideStateHandleTranslation();
  } else if (m_IsShowing && m_StateEndTime <= Clock::realTime) {
    Hide();
  }
}

// Each call moves a part of the remaining way, so the direction may change at any point.
void UserDepotInfoMainUI::__ShowHideStateHandleTranslation()
{
  const auto left = static_cast<float>(m_StateEndTime - Clock::realTime);
  m_IsTweenFinished = left <= 0;
  // With a duration of 1 and 0.25 seconds gone, the factor is 0.25, so this call covers a quarter
  // of the way still left. Without a curve the last call uses 1 and hits the target exactly. A
  // duration of 0 finishes at once and skips the division.
  float factor = m_IsTweenFinished ? 1 : (m_TweenDuration - left) / m_TweenDuration;
  if (!m_TweenCurve.empty()) factor = m_TweenCurve.At(factor);
  if (m_TweenRoot) {
    const Vec3 target = m_IsShowing ? m_TweenEndPos : m_TweenBeginPos;
    Vec3& place = m_TweenRoot->localPosition;
    place = place + (target - place) * std::clamp(factor, 0.0f, 1.0f);
  }
  if (m_IsTweenFinished && m_IsShowing) __ResetHideBeginTime();
}

void UserDepotInfoMainUI::__ResetHideBeginTime()
{
  m_StateEndTime = Clock::realTime + m_ShowDuration;
}

void UserDepotInfoMainUI::OnItemChanged(const UserItemChangedData& d)
{
  const bool isGain = d.depotOldCount < d.depotNewCount;
  if (!d.animData.hasAnim || d.depotId == -1 || d.depotId != m_DepotId || !isGain) return;
  const int limit = LimitOf(DepotProxy::Instance()->GetDepotByBuildingId(d.buildingDefId));
  Expect(d, limit);
  const auto camera = Ui::camera();
  if (!m_TweenRoot || !camera) return;
  // Aims at the place where the strip will rest, as it may still be sliding. That place is
  // relative to the parent, so the parent converts it.
  const Vec2 end = camera->WorldToScreen(m_TweenRoot->parent()->ToWorld(m_TweenEndPos)).xy();
  UIAnimationHelper::Instance()->MoveItem(d.itemDefId, d.depotNewCount - d.depotOldCount,
                                          d.animData.startPos.xy(), end,
                                          {this, [this, d, limit](int, int) { Land(d, limit); }}, true,
                                          {this, [this, d, limit](Object*) { Expect(d, limit); }});
}

// Called again when the item begins to fly: it may have waited for others, and the strip may be gone.
void UserDepotInfoMainUI::Expect(const UserItemChangedData& d, int limit)
{
  if (d.depotId != m_DepotId) return;
  // For the building already on show the numbers stay as they are until the item lands.
  if (d.buildingDefId != m_CurrBuildingDefId) {
    m_CurrBuildingDefId = d.buildingDefId;
    __RefreshDepotInfo(d.buildingDefId, d.depotOldCount, limit);
  }
  Show();
}

void UserDepotInfoMainUI::Land(const UserItemChangedData& d, int limit)
{
  const bool isFlower = ID::ItemMainType(d.itemDefId) == CommonItemID::Flower_MainType;
  SoundFX::Instance()->PlayFx(isFlower ? Sound::Sound_Resouce_GetFlower : Sound::Sound_Resouce_GetProduct);
  if (m_CurrBuildingDefId == d.buildingDefId) __RefreshDepotInfo(d.buildingDefId, d.depotNewCount, limit);
}

// The number that is shown never goes down, unless the depot gets larger.
void UserDepotInfoMainUI::__RefreshDepotInfo(int buildingDefId, int currCount, int maxCount)
{
  // If 15 is shown and an item lands late with 12, the 15 stays. If the limit has grown from 50 to
  // 60, the 12 is taken.
  m_CurrCount = m_MaxCount < maxCount ? currCount : std::max(currCount, m_CurrCount);
  m_MaxCount = std::max(m_MaxCount, maxCount);
  const float part = m_MaxCount > 0 ? static_cast<float>(m_CurrCount) / static_cast<float>(m_MaxCount) : 0;
  if (m_PBProgress) {
    m_PBProgress->SetValue(part);
    if (m_SpriteProgress)
      m_SpriteProgress->spriteName = part >= DepotInfo::almostFull ? "common_exp_1" : "common_exp";
  }
  if (m_LBDepotCount) m_LBDepotCount->SetText(std::to_string(m_CurrCount) + "/" + std::to_string(m_MaxCount));
  if (m_SpriteDepotIcon)
    GameObjectExtends::RefreshItemSprite(m_SpriteDepotIcon->object(), __GetIconResource(buildingDefId),
                                         "item_sprite", true);
}

std::string UserDepotInfoMainUI::__GetIconResource(int buildingDefId) const
{
  for (const IDMap& entry : m_ListIDMap) {
    if (entry.id == ID::ItemSubType(buildingDefId)) return entry.res;
  }
  return ID::IIcon(buildingDefId);
}
