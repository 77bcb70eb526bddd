#pragma once

#include <optional>
#include <string>
#include <string_view>

// Bytes as text and back. What isn't of that form reads as none.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // line breaks and spaces are skipped
std::string ToHex(std::string_view bytes);                     // small letters
std::optional<std::string> FromHex(std::string_view text);
