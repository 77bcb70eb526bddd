#pragma once

#include "config/data/missions.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "ui/DataWrapContentItem.h"

// Something to be done for a mission, and how often it was.
struct MissionCondition {
  const Vd_task_conditionConfig* row = nullptr;  // none for what this version doesn't know
  int count = 0;

  bool isComplete() const { return !row || count >= row->count; }
  static MissionCondition Of(const std::string& id, int count);
};

// Shows it, with a way to where it can be done and one to have it done for gems.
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
