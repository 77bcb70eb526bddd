#pragma once

#include "core/Grid.h"
#include "platform/scene/Object.h"

// Shows a thing as drawn when it faces west, and mirrored for all other facings.
class ThingRotate : public Component {
  REFLECTED
 public:
  void Rotate(PutItemOrient orient);
};

// The same for who holds only the object.
struct ThingRotateWrap {
  static Ref<ThingRotate> MyThingRoate(const Ref<Object>& object);  // added when missing
  static void Rotate(const Ref<Object>& object, PutItemOrient orient);
};
