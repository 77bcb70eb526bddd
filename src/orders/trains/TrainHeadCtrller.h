#pragma once

#include "platform/scene/Component.h"

// The engine of a train.
class TrainHeadCtrller : public Component {
  REFLECTED
 public:
  static constexpr const char *idle = "idle", *move = "move";

  void Move();
  void Idle();
};
