#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"

// Gives values to the arrow selector on the same object, for the gallery: these pictures, or the numbers from
// 1 to `last`. A selector for join types gets all of those.
class SampleSelector : public Component {
  REFLECTED
 public:
  int last = 10, chosen = 1;
  std::vector<std::string> pictures;

 protected:
  void Start() override;
};
