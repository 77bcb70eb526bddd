/*
 * Shows a recharge event with a row for each step, the sum paid so far and the time left, and lets
 * the player claim the gifts of the steps reached. UpdateData takes the record and the config from
 * the activity and builds the rows, so it has to run before the other methods that draw. Update
 * then refreshes the texts about once a second. A claim goes to the server, and its success marks
 * the step as taken in the shared record, from which the button states are drawn again.
 */
#include "events/store/RechargeRewardsPanel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "core/time/ServerTime.h"
#include "core/time/TimeStringFormat.h"
#include "core/time/TownStay.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "events/presents/ActivityProxy.h"
#include "events/presents/SignInPanel.h"
#include "events/store/EventGifts.h"
#include "events/store/RechargePanel.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "session/DataManager.h"
#include "ui/lists/CustomViewItemUI.h"
#include "ui/parts/CellUtility.h"
#include "ui/tips/BtnRequest.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(RechargeRewardsPanel, ActivityBase, timeLabel, moneyLabel, item, scrollView, grid, recharge)

namespace {

// CellsOf names as many cells in a row, so the two have to change together.
constexpr int giftsAStep = 3;

std::string InDollars(double amount)
{
  return "$ " + RechargeInfo::ToText(amount);
}

}  // namespace

void RechargeRewardsPanel::InitItem()
{
  recharge->onClick += Delegate<void(Object*)>([](Object*) {
    // Open the store first, so that a waiting newspaper doesn't open before it. That may close the presents.
    RechargePanel::Open(RechargeInfo::RechargeType::Diamond, false);
    auto* const windows = KelEngine::UI::UIModule::Instance();
    if (windows->IsOpen(WindowName::SignInPanel)) windows->CloseWindow(WindowName::SignInPanel);
  });
}

void RechargeRewardsPanel::UpdateData(const ActivityDataPtr& data)
{
  ActivityBase::UpdateData(data);
  data2 = data->recharge.record;
  config = data->recharge.config;
  // This can be null when the table has no such row. UpdateUI then shows zero as the time left.
  data3 = ConfigManager::Find(&Vd_game_eventConfig::indexId, data2->activityId);
  MarkAsSeen();
  // Row i belongs to config->values[i] from here on, and UpdateItemStatus and Claim rely on this.
  rows_ = CellUtility::ResizeByTemplate(grid, item, static_cast<int>(config->values.size()));
  for (size_t i = 0; i < rows_.size(); i++) {
    const int step = static_cast<int>(i);
    CellUtility::SetText(rows_[i], "money", InDollars(config->values[i]));
    SetItemButton(rows_[i], step);
    EventGifts::Show(CellsOf(rows_[i]), GetRewardByIndex(step));
  }
  scrollView->ResetPosition();
  // Lets the next Update refresh at once instead of waiting out the second of the previous data.
  nextUpdateTime = 0;
  UpdateUI();
  UpdateItemStatus();
}

void RechargeRewardsPanel::MarkAsSeen()
{
  ActivityProxy* const holder = ActivityProxy::Automatic();
  auto seen = holder->rechargeRewardFirstNotifyIds();
  // Each id is added once, so the saved list doesn't grow whenever the panel is shown. `seen` is a
  // copy, which is why it has to be set again below.
  if (std::ranges::count(seen, m_aData->UID) > 0) return;
  seen.push_back(m_aData->UID);
  holder->SetrechargeRewardFirstNotifyIds(seen);
}

void RechargeRewardsPanel::Update()
{
  // Before UpdateData there is no record to draw, so nothing happens without m_aData.
  if (!m_aData || Clock::time < nextUpdateTime) return;
  nextUpdateTime = Clock::time + 1;
  UpdateUI();
}

void RechargeRewardsPanel::UpdateUI()
{
  // After the end the difference is negative, and max turns it into zero.
  timeLabel->SetText(ToDayHourSecondsString(data3 ? std::max(ServerTime::Until(data3->ending), 0) : 0));
  moneyLabel->SetText(InDollars(data2->extra->totalPrice));
  if (basePanel) basePanel->UpdateTabButton();
}

void RechargeRewardsPanel::UpdateItemStatus()
{
  for (size_t i = 0; i < rows_.size(); i++) {
    // Reaching the sum exactly is enough. With a total of 10, steps at 5, 10 and 20 and the first
    // one taken, the rows show state3, state2 and state1.
    const bool isReached = data2->extra->totalPrice >= config->values[i];
    const bool isTaken = data2->extra->rewards.contains(i);
    const auto button = rows_[i]->Find("button");
    const std::vector states{button->Find("state1"), button->Find("state2"), button->Find("state3")};
    // The sum is checked first, so a step that isn't reached shows state1 whatever the record says
    // about it.
    CustomViewItemUI::ShowOne(states, !isReached ? 0 : isTaken ? 2 : 1);
  }
}

EntityList RechargeRewardsPanel::GetRewardByIndex(int index) const
{
  // The gifts of all steps lie in one flat list, three for a step: step 2 takes the entries 6 to
  // 8. If the list has just 8 entries, that step gets two gifts, and a step beyond the end gets
  // none.
  const auto& all = config->rewards;
  EntityList gifts;
  for (int i = index * giftsAStep; i < (index + 1) * giftsAStep && i < static_cast<int>(all.size()); i++)
    gifts.emplace_back(all[i].itemEntityId, all[i].value);
  return gifts;
}

std::vector<Ref<Object>> RechargeRewardsPanel::CellsOf(const Ref<Object>& goItem)
{
  return {goItem->Find("items/item1"), goItem->Find("items/item2"), goItem->Find("items/item3")};
}

void RechargeRewardsPanel::SetItemButton(const Ref<Object>& goItem, int index)
{
  const auto claim = goItem->Find("button/state2/Take");
  // The listener is assigned, not added, so filling a row again doesn't leave an older claim on
  // its button.
  GameObjectExtends::GetUIEventListener(claim)->onClick =
      Delegate<void(Object*)>(this, [=, this](Object* button) { Claim(button, index); });
}

void RechargeRewardsPanel::Claim(Object* button, int index)
{
  SoundFX::Instance()->PlayFx(Sound::Sound_ClickClaim);
  // The data, gifts and cells are fixed before the request is sent. The panel may show other data
  // when the answer comes, and the claim must still be booked on its own activity.
  const ActivityDataPtr data = m_aData;
  const EntityList gifts = GetRewardByIndex(index);
  const auto cells = CellsOf(rows_[index]);
  const Args parameters{AppData::USER_ID, data->recharge.record->activityId, index, ServerTime::Now()};
  GameObjectExtends::SendBtnReqeust(button, APINameConst::ActivityGetRechargeRewards, parameters)
      ->Do({TownStay::Now(), ServiceSuccess(this, [=, this] {
              // UpdateItemStatus looks for the key, and the value merely repeats it. The entry
              // must be made before the hint and the buttons are updated, or the step would still
              // count as open.
              data->recharge.record->extra->rewards[index] = index;
              EventGifts::Give(cells, gifts);
              ActivityProxy::Automatic()->UpdateHint(*data);
              UpdateUI();
              UpdateItemStatus();
            })});
}

std::string RechargeRewardsPanel::ToDayHourSecondsString(int seconds)
{
  constexpr int day = 86400, hour = 3600, minute = 60;
  // 93784 seconds give 1 day, 2 hours and 3 minutes; the 4 seconds left over are dropped from
  // these parts. The whole number of seconds is passed along as well.
  return TimeStringFormat::FormatAs(TextOf("time_days_hours_minutes"),
                                    {seconds / day, seconds % day / hour, seconds % hour / minute}, seconds);
}

std::vector<const Vd_game_event_rechargeConfig*> RechargeRewardsPanel::GetActiveRechargeConfigs()
{
  const auto& town = DataManager::Instance()->_;
  // Without town data no row matches, so HasActiveRecharge is false.
  return ConfigManager::FindAll<Vd_game_event_rechargeConfig>(
      [&](const auto& row) { return town && town->activityList.contains(row.rechargeId); });
}
