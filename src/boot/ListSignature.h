#pragma once

#include <string>

namespace Kel {

// Tells whether the list of files, and so every file named there with its digest, comes from the makers. The
// public key stands in the configuration that is part of the program; without one nothing is asked.
struct ListSignature {
  static bool IsAsked();
  static bool Fits(const std::string& list, const std::string& signature);  // Ed25519, in base64
};

}  // namespace Kel
