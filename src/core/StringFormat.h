#pragma once

#include <string>
#include <vector>

// Number lists in texts, and progress in colours.
struct StringFormat {
  static std::vector<int> ToIntList(const std::string& str);  // "[1, 2,x,3]" is 1, 2, 3
  // "3/5", the first number in the hint colour while it falls short; only the first one when there is no
  // limit (-1).
  static std::string FormatFontColorStr(int currNum, int maxNum, const std::string& hintColor,
                                        const std::string& normalColor);
  static std::string FormatFontColor(const std::string& sourceStr, const std::string& color);
};
