#pragma once

#include "platform/scene/Component.h"

// A setting: how often the frame rate would be shown. The game shows none. Only for scripts.
class ShowFPS : public Component {
  REFLECTED
 public:
  float f_UpdateInterval = 0.5f;
};
