#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

// Replaces the places in a text by the arguments: Format("{0}/{1:D4}", {5, 12}) is "5/0012". The texts come
// from tables and translators, so it never throws. A place without an argument or with an unknown pattern
// stays in the text, and `isWhole` becomes false.
std::string Format(std::string_view text, const Args& arguments, bool* isWhole = nullptr);

// Writes a number with a pattern: "D4" has at least four digits, "F2" two decimals, and "0", "000" and "0.0"
// have as many digits as zeros. Halves are rounded away from zero. The result is empty for other patterns and
// when the value isn't a number.
std::string FormatNumber(const Value& number, std::string_view pattern);
