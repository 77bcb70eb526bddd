#pragma once

#include "orders/TrainWaits.h"

class TrainHeadTipPrefab;
class ValueTween;

// A whole train in the station's window. It drives in and out as that on the map does: wheels turn and it
// smokes while it moves.
class TrainStrip : public TrainBlock {
 public:
  explicit TrainStrip(const Ref<Object>& me);
  void UpdateCarbinInfo(const TrainOrderInfoPtr& info) override;
  void Update() override;
  void Align();  // to where it is by now

 private:
  void Drive(bool isMoving);

  Ref<GridList> Cabins;
  Ref<Object> trainAni, yan;
  std::vector<Ref<ValueTween>> wheels;
  bool isDriving = false;
};

// One that stands at the station and takes its load.
class TrainOrder : public TrainStrip {
 public:
  explicit TrainOrder(const Ref<Object>& me);
  void Update() override;
  void TrainHeadPress(Object* go, bool state);  // shows what it will bring

 private:
  static constexpr Vec2 offVector{0, 100};

  Ref<Object> TrainHead;
  Ref<TrainHeadTipPrefab> tip;
  Ref<Label> Timer;
  Ref<Object> TimerParent;
  int shownSeconds = 0;
};

// One that is back.
class TrainReward : public TrainStrip {
 public:
  using TrainStrip::TrainStrip;
};
