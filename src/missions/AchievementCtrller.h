#pragma once

#include "building/ConstructionCtrller2.h"

// The house of the achievements. A bubble over it shows that a reward can be taken.
class AchievementCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  static constexpr int buildingId = 28920001;

  Ref<Object> RewardBubble;

  void RefreshBubbles();
  void _OnClicked(int state) override;

 protected:
  void Awake() override;
  void Start() override;
  void _OnFinish(bool alreadyInMap) override;
};
