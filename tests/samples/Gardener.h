/*
 * A component with a number of plants that `Pick` lowers by one, without a limit at zero.
 */
#pragma once

#include "platform/scene/Component.h"

class Gardener : public Component {
 public:
  int plants = 3;
  void Pick() { plants--; }
};
