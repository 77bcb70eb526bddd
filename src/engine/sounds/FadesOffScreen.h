#pragma once

#include "platform/scene/Component.h"

// Makes the sounds of a thing in the town softer while it is outside of the picture.
class FadesOffScreen : public Component {
  REFLECTED
 protected:
  void Update() override;
};
