#pragma once

#include "orders/trains/TrainWaits.h"

class TrainHeadTipPrefab;
class ValueTween;

// A whole train in the station's window. It arrives and leaves together with the train on the map. While it
// moves, its wheels turn and it smokes.
class TrainStrip : public TrainBlock {
 public:
  explicit TrainStrip(const Ref<Object>& me);
  void UpdateCarbinInfo(const TrainOrderInfoPtr& info) override;
  void Update() override;
  void Align();  // moves it to its current position

 private:
  void Drive(bool isMoving);

  Ref<GridList> cabins_;
  Ref<Object> trainAni, yan;
  std::vector<Ref<ValueTween>> wheels_;
  bool isDriving_ = false;
};

// A train that stands at the station and is being loaded.
class TrainOrder : public TrainStrip {
 public:
  explicit TrainOrder(const Ref<Object>& me);
  void Update() override;
  void TrainHeadPress(Object* go, bool state);  // shows what the train will bring back

 private:
  static inline Vec2 offVector{0, 100};

  Ref<Object> TrainHead;
  Ref<TrainHeadTipPrefab> tip_;
  Ref<Label> Timer;
  Ref<Object> TimerParent;
  int shownSeconds_ = 0;
};

// A train that has come back.
class TrainReward : public TrainStrip {
 public:
  using TrainStrip::TrainStrip;
};
