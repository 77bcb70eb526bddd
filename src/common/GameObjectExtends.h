#pragma once

// Not built yet: looks of buttons.

#include "platform/scene/Object.h"

struct GameObjectExtends {
  static void SetGray(const Ref<Object>&) {}
  static void SetNormal(const Ref<Object>&) {}
};
