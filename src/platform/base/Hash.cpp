/*
 * Computes MD5 and HMAC-SHA1 digests with OpenSSL and writes them as hexadecimal text. Bytes in
 * memory are hashed in one call, a stream block by block. A file is tested with a first read and
 * then goes through the version for streams.
 */
#include "platform/base/Hash.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <fstream>
#include <memory>
#include <vector>

#include "platform/base/Encoding.h"

namespace {

std::string HexOf(const unsigned char* digest, unsigned size)
{
  return ToHex({reinterpret_cast<const char*>(digest), size});
}

}  // namespace

std::string Hash::Md5(std::string_view bytes)
{
  // Has room for the longest digest of OpenSSL. `size` then tells how much is used, for MD5 16
  // bytes.
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr);
  return HexOf(digest, size);
}

std::string Hash::Md5(std::istream& stream)
{
  const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr);
  std::vector<char> buffer(1 << 16);
  // A short last block makes read() fail, so gcount() decides: 100000 bytes come as 65536 and
  // 34464.
  while (stream.read(buffer.data(), static_cast<std::streamsize>(buffer.size())), stream.gcount() > 0) {
    EVP_DigestUpdate(context.get(), buffer.data(), static_cast<size_t>(stream.gcount()));
  }
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_DigestFinal_ex(context.get(), digest, &size);
  return HexOf(digest, size);
}

std::string Hash::Md5OfFile(const std::string& file)
{
  std::ifstream stream(file, std::ios::binary);
  // A folder can be opened as a file, but not read.
  const bool canRead = stream && (stream.peek(), !stream.bad());
  // Peeking into an empty file sets the end flag. It is cleared, so that the file gets the digest
  // of no bytes instead of "".
  stream.clear();
  return canRead ? Md5(stream) : "";
}

std::string Hash::HmacSha1(std::string_view bytes, std::string_view key)
{
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  HMAC(EVP_sha1(), key.data(), static_cast<int>(key.size()),
       reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), digest, &size);
  return HexOf(digest, size);
}
