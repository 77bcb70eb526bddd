#pragma once

#include "rank/rankings/RankRewards.h"
#include "ui/lists/DataWrapContentItem.h"

// A reward of the hall that the player may take.
class RewardItemDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;

 private:
  void ClickBtn(Object* go);

  RankRewardInfoPtr m_data;
};
