#pragma once

#include <string>

namespace Kel {

// A newer release on its way in. Its files gather in the download folder, and only when all are there does
// that folder take the place of the one that the game reads. However an update ends, there is one whole
// version.
struct NextRelease {
  static void Keep(const std::string& name);  // this file of the present version serves in the next one too
  static void KeepAll();                      // what hasn't come anew
  static bool IsNeeded();  // false when the package alone is all that the next one asks for
  static bool Install();   // when the disk refuses, the present version stays
  // For another package: what was downloaded before waits for the file check like a release that was cut off.
  // False when there was nothing.
  static bool TakeBack();
};

}  // namespace Kel
