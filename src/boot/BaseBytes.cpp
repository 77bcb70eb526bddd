/*
 * Wraps the shared encoding, digest and address helpers as functions from string to string.
 */
#include "boot/BaseBytes.h"

#include <stdexcept>

#include "platform/base/Encoding.h"
#include "platform/base/Hash.h"
#include "platform/base/Uri.h"

namespace Kel::tool {

std::string BaseBytes::StringToBase64(const std::string& value)
{
  return ToBase64(value);
}

std::string BaseBytes::Base64ToString(const std::string& text)
{
  auto bytes = FromBase64(text);
  // Throws on undecodable text, so that a caller can tell it from text that decodes to nothing.
  if (!bytes) throw std::invalid_argument("not base64: " + text);
  return std::move(*bytes);
}

std::string BaseBytes::FromBase64String(const std::string& text)
{
  return Base64ToString(text);
}

std::string BaseBytes::ToBase64StringData(const std::string& value, bool /*raw_output*/)
{
  return ToBase64(value);  // a string can hold any bytes here
}

std::string BaseBytes::HashHmac(const std::string& signatureString, const std::string& secretKey,
                                bool raw_output)
{
  const std::string digits = Hash::HmacSha1(signatureString, secretKey);
  // `HmacSha1` gives hexadecimal digits, so the raw form turns each pair back into one byte: 40
  // digits become 20 bytes.
  return raw_output ? FromHex(digits).value_or("") : digits;
}

std::string BaseBytes::EscapeUriString(const std::string& str)
{
  return Uri::EscapeAddress(str);
}

std::string BaseBytes::EscapeDataString(const std::string& str)
{
  return Uri::EscapePart(str);
}

std::string BaseBytes::UrlEncode(const std::string& str)
{
  std::string escaped;
  for (const char c : str) {
    const std::string digits = ToHex(std::string_view(&c, 1));
    // Drops one leading zero, so byte 5 gives `%5` and byte 0 gives `%0`, while a space gives
    // `%20`.
    escaped += "%" + (digits[0] == '0' ? digits.substr(1) : digits);
  }
  return escaped;
}

}  // namespace Kel::tool
