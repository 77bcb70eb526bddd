#pragma once

#include <string>

// Signs the list of a package with the developers' secret key. The game's setting `VersionKey` is the public
// half of that key. When it is set, the game takes only downloads whose list is signed.
class Signer {
 public:
  // Makes a new key if the file doesn't exist. Throws if the file holds something else.
  explicit Signer(const std::string& keyFile);
  // Writes the signature beside the list, and returns the public key.
  std::string Sign(const std::string& package) const;

 private:
  std::string key_;
};
