#pragma once

// Not built yet: the player's guild.

#include "core/Proxy.h"

class COCHelper : public Proxy<COCHelper> {
 public:
  enum class COCIDMode { ID, Tag };
  static inline COCIDMode idMode = COCIDMode::ID;  // how guild ids are shown
};
