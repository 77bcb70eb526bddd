#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"

// Gives the arrow selector beside it something to choose from, for the gallery: these pictures, or the numbers
// from 1 on. One for join types gets all of them.
class SampleSelector : public Component {
  REFLECTED
 public:
  int last = 10, chosen = 1;
  std::vector<std::string> pictures;

 protected:
  void Start() override;
};
