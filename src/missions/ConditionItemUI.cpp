/*
 * Fills one row of a list of conditions and handles its two buttons, one that jumps to a place in
 * the game and one that pays gems to skip the condition. The row holds a shared pointer to its
 * condition, so the count set after a purchase is seen by all who hold the same one. Nothing
 * changes locally until the server reports success.
 */
#include "missions/ConditionItemUI.h"

#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/windows/JumpCenter.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ID.h"
#include "items/goods/PayTap.h"
#include "missions/MissionProxy.h"
#include "missions/StoryMissionPanel.h"
#include "missions/StoryProxy.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(ConditionItemUI, DataWrapContentItem, DescribeTxt, CountInfoTxt, Price, Icon, GoBtn, BuyBtn,
        CompleteImg, OnGo, OnBuy)

using ConditionPtr = std::shared_ptr<MissionCondition>;

MissionCondition MissionCondition::Of(const std::string& id, int count)
{
  // An id that isn't a number is looked up as 0. If no row is found, `tcConfig` stays null and the
  // condition counts as complete.
  const int number = Text::ToNumber<int>(id).value_or(0);
  return {ConfigManager::Find(&Vd_task_conditionConfig::conditionId, number), count};
}

void ConditionItemUI::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto condition = data.As<ConditionPtr>();
  // An unknown condition hides the row. The same call shows the row again when it later gets a
  // known one.
  object()->SetActive(condition && condition->tcConfig);
  if (!condition || !condition->tcConfig) return;
  const auto& row = *condition->tcConfig;
  Icon->spriteName = ID::IIcon(row.icon);
  DescribeTxt->SetText(MissionInfo::Describe(row));
  CountInfoTxt->SetText(std::to_string(condition->conditionCount) + "/" + std::to_string(row.count));
  Price->SetText(std::to_string(row.gemForSkipping));
  // A `guideId` of "-1" means that there is no place to jump to, and a price of -1 that the
  // condition can't be skipped.
  GoBtn->SetActive(!condition->isComplete() && row.guideId != "-1");
  BuyBtn->SetActive(!condition->isComplete() && row.gemForSkipping != -1);
  CompleteImg->SetActive(condition->isComplete());
  const auto panel = object()->GetInParents<StoryMissionPanel>();
  for (const auto& button : {GoBtn, BuyBtn})
    GameObjectExtends::SetUsable(button, panel ? panel->WhyOver() : "");
}

void ConditionItemUI::OnGo()
{
  constexpr int anyOfTheValues = 99999999;
  const auto condition = Data().As<ConditionPtr>();
  if (!condition) return;
  const auto& row = *condition->tcConfig;
  int item = EntityBehaviourUtil::ItemDefId(row.content);
  // When any of several things will do, the jump aims at the first of them.
  if (item == anyOfTheValues && !row.values.empty()) item = row.values.front();
  JumpCenter::Instance()->GoGoGo(Text::ToNumber<int>(row.guideId).value_or(-1), item);
}

void ConditionItemUI::OnBuy()
{
  const auto condition = Data().As<ConditionPtr>();
  if (!condition || !PayTap::CanPay(BuyBtn, condition->tcConfig->gemForSkipping)) return;
  // Read before the request, because another mission may be the current one when the answer
  // arrives.
  const int mission = StoryProxy::Instance()->CurrentMissionID, now = ServerTime::Now();
  const auto purchase =
      GameObjectExtends::SendBtnReqeust(BuyBtn, APINameConst::StorySkipMissionCondition,
                                        {AppData::USER_ID, mission, condition->tcConfig->conditionId, now});
  purchase->SetImmediate(true);
  purchase->Do(
      ServiceSuccess(this, [=, this] { OnBuySuccess(condition, mission); }),
      ServiceFail([](int, const std::string& message) { Tell::Message("skip fail， {0}", {message}); }));
}

void ConditionItemUI::OnBuySuccess(const ConditionPtr& condition, int mission)
{
  EntityManager::Instance()->ChangeDiamond(-condition->tcConfig->gemForSkipping);
  MissionProxy::Ask(mission, true);
  condition->conditionCount = condition->tcConfig->count;
  // By now the row may show another condition. The bought one has its full count either way, but
  // only a row that still shows it is drawn again, for example as "300/300".
  if (Data().As<ConditionPtr>() != condition) return;
  DataWrapContentItem::UpdateData(Value(Data()));
  if (const auto panel = object()->GetInParents<StoryMissionPanel>()) panel->RefreshFinish();
}
