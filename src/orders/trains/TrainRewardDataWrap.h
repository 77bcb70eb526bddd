#pragma once

#include "orders/trains/TrainOrderInfo.h"
#include "ui/lists/DataWrapContentItem.h"

class CustomIcon;

// A wagon that is back at the station. A tap takes its reward.
class TrainRewardDataWrap : public DataWrapContentItem {
  REFLECTED
 public:
  void InitItem() override;
  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void onReward(Object* go);

 private:
  void SetTouchable(bool isTouchable) const;

  static inline Vec3 sizeVec{0.8f, 0.8f, 1};

  Ref<::CustomIcon> CustomIcon;
  Ref<Object> OK;
  TrainCarbinInfoPtr mInfo;
};
