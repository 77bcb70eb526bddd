#pragma once

#include "boot/AFlower.h"

namespace Kel {

// The place of a check of everything in the start-up. There is nothing to do in it: `CheckFileState` sees
// each file.
class CheckFileFull : public AFlower {
 public:
  Routine DoFlow() override { co_return; }
};

}  // namespace Kel
