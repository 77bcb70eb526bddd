/*
 * Picks whole numbers out of loosely written lists and wraps label texts in colour tags.
 */
#include "core/basics/StringFormat.h"

#include "platform/base/Text.h"

std::vector<int> StringFormat::ToIntList(const std::string& str)
{
  std::vector<int> numbers;
  for (size_t begin = 0; begin < str.size();) {
    const size_t end = std::min(str.find_first_of("[],\"", begin), str.size());
    // Neighbouring separators leave pieces without a number between them, which are skipped like
    // the "x". After the last piece `end` is the size, so `begin` passes it and the loop stops.
    if (const auto number = Text::ToNumber<int>(str.substr(begin, end - begin))) numbers.push_back(*number);
    begin = end + 1;
  }
  return numbers;
}

std::string StringFormat::FormatFontColorStr(int currNum, int maxNum, const std::string& hintColor,
                                             const std::string& normalColor)
{
  const bool fallsShort = currNum < maxNum;
  if (!fallsShort && maxNum == -1) return std::to_string(currNum);
  // With 3 of 5 the 3 gets the hint colour; with 5 of 5 both parts get the normal one.
  return FormatFontColor(std::to_string(currNum), fallsShort ? hintColor : normalColor) +
         FormatFontColor("/" + std::to_string(maxNum), normalColor);
}

std::string StringFormat::FormatFontColor(const std::string& sourceStr, const std::string& color)
{
  return "[" + color + "]" + sourceStr + "[-]";
}
