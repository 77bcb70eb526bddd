#pragma once

// Not built yet: the butterflies over the flowers.

#include "core/Proxy.h"

class ButterFlyProxy : public Proxy<ButterFlyProxy> {
 public:
  void RefreshButterFly() {}  // after flowers came or went
};
