#pragma once

#include <string>
#include <vector>

#include "gallery/Samples.h"
#include "platform/scene/Component.h"

// Shows the game's windows in a town. It logs in by itself and opens one sample after another. The next one
// opens when the last is closed. Without a player it takes a picture of each. Problems that the `Inspector`
// finds are written to the log.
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
  Vec3 view_;      // where the camera is at first
  int coins_ = 0;  // what the player has at first
};
