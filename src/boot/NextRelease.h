#pragma once

#include <string>

namespace Kel {

// A newer release that is being downloaded. Its files are collected in the download folder. Only when all are
// there, this folder replaces the one that the game reads. So there is always one complete version, however
// an update ends.
struct NextRelease {
  static void Keep(const std::string& name);  // uses a file of the current version for the next one too
  static void KeepAll();                      // all files that weren't downloaded again
  static bool IsNeeded();                     // false when the next version needs only the package
  static bool Install();                      // if the disk reports an error, the current version stays
  // For a new package: the old downloads are treated like an unfinished release, and the file check decides
  // about them. False when there are none.
  static bool TakeBack();
};

}  // namespace Kel
