#pragma once

#include <vector>

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Component.h"

class Collider;

// Lets an object of the map react to touches. It needs a `Collider`. Taps and long presses aren't
// distinguished here.
class TouchItem : public Component {
  REFLECTED
 public:
  Event<> onDown;
  Event<> onUp;       // when the finger is lifted or leaves the object
  Event<> onRelease;  // when the finger is lifted, wherever it is
  Event<> onHoverOver, onHoverOut;
  Vec2 touchPosition;  // where the finger is
};

// Handles the touches of all map objects. The object in front gets them, for example a bubble and not its
// building.
struct TouchItems {
  static bool enabled;
  static Ref<TouchItem> pressed;
  static Event<> onInputUpdate;  // called each frame after the touches were handled
  // The one in front comes first.
  static std::vector<Ref<Collider>> At(const Camera& camera, Vec2 screenPoint);
  static void Process();
  static void Clear();
};
