#pragma once

#include "platform/scene/Component.h"

// A setting: how often the frame rate would be shown. The game shows none.
class ShowFPS : public Component {
  REFLECTED
 public:
  float f_UpdateInterval = 0.5f;
};
