#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

class Panel;

// Reduces a speed over time and returns the distance that was covered.
Vec3 SpringDampen(Vec3& velocity, float strength, float seconds);

// Moves the content of a panel to a place, fast at first and then slower.
class SpringMove : public Component {
  REFLECTED
 public:
  Vec3 target;  // local position of the panel's object
  float strength = 8;
  Event<> onFinished;

  static Ref<SpringMove> Begin(Ref<Panel> panel, Vec3 target, float strength);

 protected:
  void Update() override;
};
