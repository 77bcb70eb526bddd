#pragma once

#include <string>
#include <vector>

#include "gallery/Samples.h"
#include "platform/scene/Component.h"

// Shows the game's windows where they belong: goes into a town by itself and opens one sample after another.
// The next one comes when somebody has closed the last; without a player each leaves a picture. What the
// `Inspector` finds wrong with it stands in the log.
class WindowTour : public Component {
  REFLECTED
 public:
  static void Begin(std::vector<Sample> samples);

 protected:
  void Start() override { StartRoutine(Lead()); }

 private:
  Routine Lead();
  Routine Show(Sample sample);

  std::vector<Sample> samples_;
};
