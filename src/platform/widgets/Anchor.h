#pragma once

#include "platform/scene/Component.h"
#include "platform/widgets/Widget.h"

// Keeps its object at one side or corner of the screen, clear of a phone's round corners, also when the
// window changes its size.
class Anchor : public Component {
  REFLECTED
 public:
  Pivot side = Pivot::Center;

 protected:
  void OnEnable() override { Place(); }
  void Update() override { Place(); }

 private:
  void Place();
};
