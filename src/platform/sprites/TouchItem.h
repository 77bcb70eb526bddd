#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Component.h"

class Collider;

// Makes a map object feel touches, together with a `Collider`. A tap and a long press aren't told apart here.
class TouchItem : public Component {
  REFLECTED
 public:
  Event<> onDown;
  Event<> onUp;       // the finger lifts, or slides off
  Event<> onRelease;  // it lifts, wherever it is
  Event<> onHoverOver, onHoverOut;
  Vec2 touchPosition;  // the finger that holds it
};

// The touches of all map objects. The thing drawn on top gets them: a bubble before its building.
struct TouchItems {
  static bool enabled;
  static Ref<TouchItem> pressed;
  static Event<> onInputUpdate;  // each frame, after the touches were handed out
  static std::vector<Ref<Collider>> At(const Camera& camera, Vec2 screenPoint);  // front to back
  static void Process();
  static void Clear();
};
