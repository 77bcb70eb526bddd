#pragma once

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

class Panel;

// Lets a velocity die down and answers the way made meanwhile.
Vec3 SpringDampen(Vec3& velocity, float strength, float seconds);

// Carries the content of a panel to a place, quickly at first, then ever more gently.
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
