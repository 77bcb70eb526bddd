#pragma once

#include <optional>
#include <string>
#include <string_view>

// Converts bytes to text and back. None when the text has another format.
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // ignores line breaks and spaces
std::string ToHex(std::string_view bytes);                     // lower case letters
std::optional<std::string> FromHex(std::string_view text);
