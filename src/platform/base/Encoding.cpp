/*
 * Turns bytes into Base64 or hexadecimal text and back with libsodium. The writers make room for
 * the zero that libsodium puts at the end and then drop it. The readers return none when libsodium
 * refuses the text. No state is shared between calls.
 */
#include "platform/base/Encoding.h"

#include <sodium.h>

std::string ToBase64(std::string_view bytes)
{
  constexpr int variant = sodium_base64_VARIANT_ORIGINAL;
  std::string text(sodium_base64_ENCODED_LEN(bytes.size(), variant), '\0');
  sodium_bin2base64(text.data(), text.size(), reinterpret_cast<const unsigned char*>(bytes.data()),
                    bytes.size(), variant);
  text.pop_back();  // removes the zero at the end
  return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
  // Four characters hold three bytes, and the 3 more cover what the division cuts off: 8
  // characters get room for 9 bytes and fill at most 6.
  std::string bytes(text.size() / 4 * 3 + 3, '\0');
  size_t size = 0;
  const int failed =
      sodium_base642bin(reinterpret_cast<unsigned char*>(bytes.data()), bytes.size(), text.data(),
                        text.size(), " \t\r\n", &size, nullptr, sodium_base64_VARIANT_ORIGINAL);
  if (failed) return std::nullopt;
  bytes.resize(size);
  return bytes;
}

std::string ToHex(std::string_view bytes)
{
  std::string text(bytes.size() * 2 + 1, '\0');
  sodium_bin2hex(text.data(), text.size(), reinterpret_cast<const unsigned char*>(bytes.data()),
                 bytes.size());
  text.pop_back();  // removes the zero at the end
  return text;
}

std::optional<std::string> FromHex(std::string_view text)
{
  std::string bytes(text.size() / 2, '\0');
  size_t size = 0;
  const int failed = sodium_hex2bin(reinterpret_cast<unsigned char*>(bytes.data()), bytes.size(), text.data(),
                                    text.size(), nullptr, &size, nullptr);
  // On success `size` equals the length of `bytes`, so no resize is needed. An odd number of
  // digits is refused.
  if (failed || size * 2 != text.size()) return std::nullopt;
  return bytes;
}
