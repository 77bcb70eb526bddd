#pragma once

#include "platform/scene/Component.h"
#include "platform/widgets/Widget.h"

// Keeps its object at a side or corner of the screen, also when the size of the window changes. It leaves
// space for the round corners of phones.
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
