#pragma once

#include "config/data/missions.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/DataWrapContentItem.h"

// One condition of a mission, and how often the player has done it.
struct MissionCondition {
  // None when this version of the game doesn't know the condition.
  const Vd_task_conditionConfig* tcConfig = nullptr;
  int conditionCount = 0;

  bool isComplete() const { return !tcConfig || conditionCount >= tcConfig->count; }
  static MissionCondition Of(const std::string& id, int count);
};

// Shows a condition, with a button that leads to the place where it can be done, and one that completes it
// for gems.
class ConditionItemUI : public DataWrapContentItem {
  REFLECTED
 public:
  Ref<Label> DescribeTxt, CountInfoTxt, Price;
  Ref<Sprite> Icon;
  Ref<Object> GoBtn, BuyBtn, CompleteImg;

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  void OnGo();
  void OnBuy();
  void OnBuySuccess(const std::shared_ptr<MissionCondition>& condition, int mission);
};
