#pragma once

#include <string>

namespace Kel {

// Checks the signature of the file list, which has the digest of every file. So only files of the game's
// makers are accepted. The public key is in the configuration, which is part of the program. Without a key
// nothing is checked.
struct ListSignature {
  static bool IsAsked();
  static bool Fits(const std::string& list, const std::string& signature);  // Ed25519 signature in base64
};

}  // namespace Kel
