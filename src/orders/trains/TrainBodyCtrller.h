#pragma once

#include "orders/trains/TrainOrderInfo.h"
#include "ui/lists/DataWrapContentItem.h"

// A wagon of a train on the map, full or empty. The train calls all its wagons for each event. Some events
// are for one wagon and contain its number: {"Fill", 2}.
class TrainBodyCtrller : public DataWrapContentItem {
  REFLECTED
 public:
  static constexpr const char *fill = "fill", *idle_empty = "idle_empty", *idle_full = "idle_full",
                              *move_empty = "move_empty", *move_full = "move_full";

  using DataWrapContentItem::UpdateData;
  void UpdateData(const Value& data, Object* go, int index, int realIndex) override;
  void UpdateAttribute(const Args& params) override;
  void Idle();
  void Move();
  void Fill();
  void FillEnd() { Idle(); }
  bool bFull() const;

 private:
  TrainCarbinInfoPtr myInfo;
};
