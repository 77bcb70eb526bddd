#pragma once

#include "platform/base/Vector.h"
#include "platform/scene/Component.h"
#include "platform/widgets/ScrollView.h"

// Passes drags on its object to a scroll view. By default that is the nearest parent with one.
class DragScroll : public Component {
  REFLECTED
 public:
  Ref<ScrollView> scrollView;

 protected:
  void OnDisable() override { OnPress(false); }

 private:
  void OnPress(bool isPressed);
  void OnDrag(Vec2 delta);

  Ref<ScrollView> held_;  // the view that the finger moves; it is always told when the touch ends
};
