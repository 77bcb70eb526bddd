#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"

// Fills the places of a text with arguments: Format("{0}/{1:D4}", {5, 12}) is "5/0012". Texts come from
// tables and translators, so it never fails: a place without an argument or with an unknown pattern stays as
// written, and `isWhole` then tells so.
std::string Format(std::string_view text, const Args& arguments, bool* isWhole = nullptr);

// One number by a pattern: "D4" at least four digits, "F2" two decimals, "0", "000", "0.0" as many digits as
// there are zeros. Halves are rounded away from zero. Empty for another pattern and for what isn't a number.
std::string FormatNumber(const Value& number, std::string_view pattern);
