#pragma once

#include "map/Grid.h"
#include "platform/scene/Object.h"

// Shows a thing as drawn when it faces west, and mirrored for all other facings.
struct ThingRotateWrap {
  static void Rotate(const Ref<Object>& object, PutItemOrient orient)
  {
    if (object) object->localScale = {orient == PutItemOrient::West ? 1.0f : -1.0f, 1, 1};
  }
};
