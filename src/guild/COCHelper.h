#pragma once

// Not built yet: the player's guild.

#include <memory>

#include "core/Proxy.h"
#include "guild/COCInfo.h"

class COCHelper : public Proxy<COCHelper> {
 public:
  int myCOCId = -1;                    // in none
  std::shared_ptr<COCInfo> myCOCInfo;  // the same
  enum class COCIDMode { ID, Tag };
  static inline COCIDMode idMode = COCIDMode::ID;  // how guild ids are shown
};
