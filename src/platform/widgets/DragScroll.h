#pragma once

#include "platform/base/Vector.h"
#include "platform/scene/Component.h"
#include "platform/widgets/ScrollView.h"

// Hands the drags of its object to a scroll view, by default the next one above.
class DragScroll : public Component {
  REFLECTED
 public:
  Ref<ScrollView> scrollView;

 protected:
  void OnDisable() override { OnPress(false); }

 private:
  void OnPress(bool isPressed);
  void OnDrag(Vec2 delta);

  Ref<ScrollView> held_;  // the one that the finger moves; it hears the end in any case
};
