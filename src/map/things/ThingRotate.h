#pragma once

#include "core/grid/Grid.h"
#include "platform/scene/Object.h"

// Shows a thing as it was drawn when it faces west, and mirrored for all other directions.
class ThingRotate : public Component {
  REFLECTED
 public:
  void Rotate(PutItemOrient orient);
};

// Finds the `ThingRotate` of an object.
struct ThingRotateWrap {
  static Ref<ThingRotate> MyThingRoate(const Ref<Object>& object);  // adds one if there is none
  static void Rotate(const Ref<Object>& object, PutItemOrient orient);
};
