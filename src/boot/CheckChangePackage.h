#pragma once

#include "boot/AFlower.h"

namespace Kel {

// Checks whether another package of the game was installed, or whether downloaded files are damaged. Then the
// record of updates starts again, and the next update checks every file.
class CheckChangePackage : public AFlower {
 public:
  Routine DoFlow() override;
  static bool IsChangePackage();
  static bool IsContentDamaged();
  static bool CheckPackage();  // whether the game may have loaded content that must now be checked again
};

}  // namespace Kel
