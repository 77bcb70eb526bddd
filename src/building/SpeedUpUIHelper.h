#pragma once

#include <vector>

#include "building/SpeedUpUI.h"
#include "core/basics/SingleInstance.h"

// Gives countdowns to buildings and uses them again later for other buildings.
class SpeedUpUIHelper : public SingleInstance<SpeedUpUIHelper> {
  REFLECTED
 public:
  // `onSpeedUp` is called with the gems that were paid. Without it, the time can't be ended for gems.
  Ref<SpeedUpUI> GetUI(const Ref<Object>& target, int endTime, int speedUpId,
                       const Delegate<void(int price)>& onSpeedUp);
  void RecycleUI(const Ref<SpeedUpUI>& ui);
  void RecycleAllSpeedUpUI();
  void SetDepth(int depth);

 private:
  std::vector<Ref<SpeedUpUI>> all_;
};
