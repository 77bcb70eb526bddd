#pragma once

#include <string>

// Signs the list of a package with the developers' secret key. The game's setting `VersionKey` is the public
// half of that key. When it is set, the game takes only downloads whose list is signed.
// Each signing has a higher number than the one before, and the game refuses lower numbers than it has had.
// So nobody can bring back an old release. To take back a release, sign the files of the older one again.
class Signer {
 public:
  // Makes a new key if the file doesn't exist. Throws if the file holds something else. The file
  // "<key>.count" has the number of the last signing: keep it together with the key. Without it nothing can
  // be signed, because games would refuse numbers that begin anew.
  explicit Signer(const std::string& keyFile);
  // Writes the number into the list and the signature beside it, and returns the public key.
  std::string Sign(const std::string& package) const;

 private:
  int NextNumber() const;
  void WriteCount(int number) const;

  std::string key_, countFile_;
};
