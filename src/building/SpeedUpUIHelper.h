#pragma once

#include <vector>

#include "building/SpeedUpUI.h"
#include "core/SingleInstance.h"

// Lends countdowns to buildings, and takes them back for the next.
class SpeedUpUIHelper : public SingleInstance<SpeedUpUIHelper> {
  REFLECTED
 public:
  // `onSpeedUp` hears what was paid; without it there is nothing to buy.
  Ref<SpeedUpUI> GetUI(const Ref<Object>& target, int endTime, int speedUpId,
                       const Delegate<void(int price)>& onSpeedUp);
  void RecycleUI(const Ref<SpeedUpUI>& ui);
  void RecycleAllSpeedUpUI();
  void SetDepth(int depth);

 private:
  std::vector<Ref<SpeedUpUI>> all;
};
