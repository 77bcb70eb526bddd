#pragma once

#include <vector>

#include "platform/scene/Object.h"

// Plays all effects side by side again and again, each on its own copy of a cell, for the gallery.
class SampleEffects : public Component {
  REFLECTED
 public:
  Ref<Object> cell;
  int columns = 4;
  float width = 310, height = 116;  // size of a cell

 protected:
  void Start() override;
  void OnEnable() override { StartRoutine(Play()); }

 private:
  Routine Play();

  std::vector<Ref<Object>> places_;  // in the order of the effects
};
