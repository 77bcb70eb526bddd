#pragma once

#include <string>

namespace Kel::tool {

// Encodings and digests for scripts.
struct BaseBytes {
  static std::string StringToBase64(const std::string& value);
  static std::string Base64ToString(const std::string& text);
  static std::string FromBase64String(const std::string& text);
  static std::string ToBase64StringData(const std::string& value, bool raw_output);
  // With `raw_output` it returns the bytes of the digest, otherwise hexadecimal digits.
  static std::string HashHmac(const std::string& signatureString, const std::string& secretKey,
                              bool raw_output);
  static std::string EscapeUriString(const std::string& str);
  static std::string EscapeDataString(const std::string& str);
  static std::string UrlEncode(const std::string& str);  // changes every byte, without leading zeros
};

}  // namespace Kel::tool
