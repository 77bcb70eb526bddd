#pragma once

#include <string>

namespace Kel {

// Checks the signature of the file list, which has the digest of every file. So only files of the game's
// makers are accepted. The public key is in the configuration, which is part of the program. Without a key
// nothing is checked.
// Each signing has a higher number than the one before. So an old release with known faults can't come back,
// also not under a new version.
struct ListSignature {
  static bool IsAsked();
  static bool Fits(const std::string& list, const std::string& signature);  // Ed25519 signature in base64
  static bool IsOutdated(const std::string& list);  // signed before another list that the game has had
  static void Remember(const std::string& list);    // from now on, lists that were signed before are outdated
};

}  // namespace Kel
