/*
 * Loads or makes an Ed25519 key with libsodium, and signs the list of a package with it. Sign
 * takes the next number from the count file, puts it in front of the list, and writes the list and
 * its signature. The signature covers exactly the bytes of the list as written, so after any
 * change to the list it must be signed again. Failures are thrown.
 */
#include "tools/pack/Signer.h"

#include <fcntl.h>
#include <sodium.h>
#include <unistd.h>

#include <stdexcept>

#include "platform/base/Encoding.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "tools/pack/Package.h"

namespace {

unsigned char* Bytes(std::string& text)
{
  return reinterpret_cast<unsigned char*>(text.data());
}

// Nobody else may read the key, not even while it is written.
void WriteSecret(const std::string& file, const std::string& text)
{
  // O_EXCL makes this fail if the file exists, so a key is never overwritten.
  const int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_EXCL, 0600);
  const bool isWritten = handle >= 0 && write(handle, text.data(), text.size()) == ssize_t(text.size());
  if (handle >= 0) close(handle);
  if (!isWritten) throw std::runtime_error(file + " can't be written");
}

}  // namespace

Signer::Signer(const std::string& keyFile) : countFile_(keyFile + ".count")
{
  if (Files::Exists(keyFile)) {
    // A file that can't be read or isn't Base64 gives an empty key, which the check of the length
    // refuses too.
    key_ = FromBase64(Files::Read(keyFile).value_or("")).value_or("");
    if (key_.size() != crypto_sign_SECRETKEYBYTES) throw std::runtime_error(keyFile + " is no key");
    return;
  }
  std::string shown(crypto_sign_PUBLICKEYBYTES, '\0');
  key_.resize(crypto_sign_SECRETKEYBYTES);
  if (sodium_init() < 0 || crypto_sign_keypair(Bytes(shown), Bytes(key_)) != 0) {
    throw std::runtime_error("no key can be made here");
  }
  // The count is written before the key. If that fails, there is no key file yet, and the next run
  // can start again. A count that exists is kept, so the numbers go on under a new key.
  if (!Files::Exists(countFile_)) WriteCount(0);
  WriteSecret(keyFile, ToBase64(key_));
}

int Signer::NextNumber() const
{
  const auto last = Text::ToNumber<int>(Files::Read(countFile_).value_or(""));
  if (!last) {
    throw std::runtime_error(
        countFile_ +
        " is missing or has no number. Write the number of the last signing into it. In the "
        "release that was signed last, it stands in the first line of " +
        Package::listName);
  }
  // Stored before it is used: after 7, the file says 8 even if the signing then fails. A number
  // may be skipped, but isn't given twice.
  WriteCount(*last + 1);
  return *last + 1;
}

void Signer::WriteCount(int number) const
{
  if (!Files::Write(countFile_, std::to_string(number) + "\n")) {
    throw std::runtime_error(countFile_ + " can't be written");
  }
}

std::string Signer::Sign(const std::string& package) const
{
  const std::string listFile = package + "/" + Package::listName;
  const auto unsigned_ = Files::Read(listFile);
  // Checked before NextNumber, so that a wrong folder doesn't use up a number.
  if (!unsigned_) throw std::runtime_error(package + " is no package");
  // A package that is signed again already has a number.
  std::string list = "signing|" + std::to_string(NextNumber()) + "\n";
  for (const std::string& line : Text::Split(*unsigned_, "\n")) {
    if (!line.empty() && !line.starts_with("signing|")) list += line + "\n";
  }
  std::string key = key_, signature(crypto_sign_BYTES, '\0'), shown(crypto_sign_PUBLICKEYBYTES, '\0');
  crypto_sign_detached(Bytes(signature), nullptr, Bytes(list), list.size(), Bytes(key));
  if (!Files::Write(listFile, list) || !Files::Write(listFile + ".sig", ToBase64(signature))) {
    throw std::runtime_error(listFile + " and its signature can't be written");
  }
  // The secret key contains the public one, so this works for a loaded key as well as for a new
  // one.
  crypto_sign_ed25519_sk_to_pk(Bytes(shown), Bytes(key));
  return ToBase64(shown);
}
