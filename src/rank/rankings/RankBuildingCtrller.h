#pragma once

#include "building/ConstructionCtrller2.h"

// The hall, a building that shows the rankings. A bubble above it means that a reward waits there.
class RankBuildingCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  Ref<Object> Reward;  // the bubble

  void _OnClicked(int state) override;

 protected:
  void Start() override;
  void OnDestroy() override;

 private:
  void OnTimerOver(const Args& param);
  void UpdateBoard(const std::string& eventType, const Args& param);  // gets whether a reward waits
};
