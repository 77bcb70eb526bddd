#pragma once

#include "platform/scene/Object.h"

// One line round all land that the player has opened. It shows where something may stand while it is carried.
class LandBorder : public Component {
  REFLECTED
 public:
  static Ref<LandBorder> New();

 protected:
  void Awake() override;

 private:
  void Draw(Vec2 from, Vec2 way);
};
