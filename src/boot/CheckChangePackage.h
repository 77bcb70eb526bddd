#pragma once

#include "boot/AFlower.h"

namespace Kel {

// Notices that another package was installed over this one, and begins the record of updates anew.
class CheckChangePackage : public AFlower {
 public:
  Routine DoFlow() override;
  static bool IsChangePackage();
  static void CheckPackage();
};

}  // namespace Kel
