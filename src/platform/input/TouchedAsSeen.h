#pragma once

#include "platform/scene/Component.h"

// Beside a collider: the object feels touches wherever its pictures show something, and in the rest of the
// collider only those for which nothing else is there.
class TouchedAsSeen : public Component {
  REFLECTED
};
