/*
 * Declares the panel for recharge events. UpdateData sets the record, the configs and the rows
 * together, and the drawing methods read them without further checks, except for data3, which may
 * be null.
 */
#pragma once

#include "events/presents/ActivityBase.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"

// Presents for payments during an event. There are several steps, each for a higher sum.
class RechargeRewardsPanel : public ActivityBase {
  REFLECTED
 public:
  Ref<Label> timeLabel, moneyLabel;
  Ref<Object> item;  // the template for a step
  Ref<ScrollView> scrollView;
  Ref<GridLayout> grid;
  Ref<EventListener> recharge;

  void InitItem() override;
  void UpdateData(const ActivityDataPtr& data) override;
  void UpdateUI();
  void UpdateItemStatus();
  // Gives up to three gifts, and fewer or none where the config's list ends.
  EntityList GetRewardByIndex(int index) const;

  static std::string ToDayHourSecondsString(int seconds);
  // The rows whose rechargeId is in the town's list of activities.
  static std::vector<const Vd_game_event_rechargeConfig*> GetActiveRechargeConfigs();
  static bool HasActiveRecharge() { return !GetActiveRechargeConfigs().empty(); }

 protected:
  void Update() override;

 private:
  void MarkAsSeen();
  void SetItemButton(const Ref<Object>& goItem, int index);
  void Claim(Object* button, int index);
  static std::vector<Ref<Object>> CellsOf(const Ref<Object>& goItem);

  // Points into the config tables and isn't owned here.
  const Vd_game_event_rechargeConfig* config = nullptr;
  // Shared with the activity, so a purchase that raises its total shows at the next refresh.
  std::shared_ptr<Vo::ActivityVoLP> data2;  // the player's record
  const Vd_game_eventConfig* data3 = nullptr;
  // One row for each step, in the order of config->values.
  std::vector<Ref<Object>> rows_;
  // On the scale of Clock::time; Update does nothing before it.
  double nextUpdateTime = 0;
};
