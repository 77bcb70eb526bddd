#pragma once

#include "boot/AFlower.h"

namespace Kel {

// Notices that another package was installed over this one, or that downloaded content was damaged since, and
// begins the record of updates anew: the update then looks at each file.
class CheckChangePackage : public AFlower {
 public:
  Routine DoFlow() override;
  static bool IsChangePackage();
  static bool IsContentDamaged();
  static bool CheckPackage();  // whether the game has read content that it now doesn't trust
};

}  // namespace Kel
