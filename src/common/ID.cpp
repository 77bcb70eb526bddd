/*
 * Sorts items by the leading digits of their ids and decodes texts with escaped characters.
 */
#include "common/ID.h"

#include <cctype>
#include <cstdlib>

#include "platform/base/Text.h"

bool ID::CheckIsDecorate(int id)
{
  // An id of 22010003 gives 22 and counts as decoration; 21010003 gives 21 and doesn't.
  const int type = ItemMainType(id);
  return type == 20 || type == 22 || type == 23;
}

std::string ID::ParseUnicodeZhString(const std::string& str)
{
  constexpr size_t length = 6;  // of "\u4e2d"
  std::u16string units;
  for (size_t at = 0; at < str.size();) {
    const std::string escape = str.substr(at, length);
    bool isEscape = escape.size() == length && escape.starts_with("\\u");
    bool isNumber = isEscape;
    for (size_t i = 2; i < length && isEscape; i++) {
      const auto character = static_cast<unsigned char>(escape[i]);
      // A group with other letters or a bar still counts as an escape, but not as a number, so all
      // six of its characters are skipped.
      isEscape = std::isalnum(character) || character == '|';
      isNumber &= std::isxdigit(character) != 0;
    }
    if (!isEscape) {
      // The search starts one further on, so a backslash that begins no escape is copied as text
      // and the loop still advances.
      const size_t end = std::min(str.find('\\', at + 1), str.size());
      units += Text::ToUtf16(str.substr(at, end - at));
      at = end;
      continue;
    }
    if (isNumber) units += static_cast<char16_t>(std::strtoul(escape.c_str() + 2, nullptr, 16));
    at += length;
  }
  // Converting only at the end lets two escapes that form a surrogate pair become one character.
  return Text::FromUtf16(units);
}
