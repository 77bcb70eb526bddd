#pragma once

#include "boot/AFlower.h"

namespace Kel {

// A step for a full check in the start-up. It does nothing, as `CheckFileState` already checks each file.
// Only for scripts.
class CheckFileFull : public AFlower {
 public:
  Routine DoFlow() override { co_return; }
};

}  // namespace Kel
