#pragma once

#include "platform/scene/Component.h"

// How often a display of the frame rate would be renewed. Only the setting: nothing shows it.
class ShowFPS : public Component {
  REFLECTED
 public:
  float f_UpdateInterval = 0.5f;
};
