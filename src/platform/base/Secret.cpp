/*
 * Makes secrets from libsodium's random bytes and digests them with its generic hash, both as
 * hexadecimal text.
 */
#include "platform/base/Secret.h"

#include <sodium.h>

#include "platform/base/Encoding.h"

std::string Secret::New(size_t bytes)
{
  std::string random(bytes, '\0');
  randombytes_buf(random.data(), random.size());
  return ToHex(random);
}

std::string Secret::Digest(std::string_view secret)
{
  std::string digest(crypto_generichash_BYTES, '\0');
  // No key is passed, so equal secrets give equal digests.
  crypto_generichash(reinterpret_cast<unsigned char*>(digest.data()), digest.size(),
                     reinterpret_cast<const unsigned char*>(secret.data()), secret.size(), nullptr, 0);
  return ToHex(digest);
}
