#pragma once

#include <string>

// Signs the list of a package with the makers' key. The game's setting `VersionKey` is the public half of it:
// with that the game takes only downloads whose list is signed.
class Signer {
 public:
  // Makes a new key where there is no such file yet. Throws for a file that holds something else.
  explicit Signer(const std::string& keyFile);
  // Writes the signature beside the list, and answers the public key.
  std::string Sign(const std::string& package) const;

 private:
  std::string key_;
};
