#pragma once

#include "orders/trains/TrainOrderInfo.h"
#include "platform/scene/Object.h"
#include "ui/tips/UITipData.h"

class CustomButton;

// The tip of an open wagon: its goods, where they are made, what they earn, and buttons to load it or to ask
// friends for help.
class TrainCarbinTip {
 public:
  void UpdateTip(const Ref<Object>& t, const TrainCarbinInfoPtr& carbin, const UITipDataPtr& tdata);

 private:
  void ShowGoods(const EntityData& load) const;
  void ShowRewards() const;
  void SetButtonActive(const Ref<CustomButton>& btn, bool enable);
  void FillMaterialSuccess(Object* go);
  void AskFriendSuccess(Object* go);
  bool isGone() const { return carbinInfo->orderInfo.trainState() == TrainState::Leave; }
  void Hide() const;

  TrainCarbinInfoPtr carbinInfo;
  UITipDataPtr tipData;
  Ref<Object> tip_;
};
