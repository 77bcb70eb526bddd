#pragma once

#include <string>
#include <vector>

// Reads lists of numbers from texts, and writes progress in colours.
struct StringFormat {
  static std::vector<int> ToIntList(const std::string& str);  // '[1, "2",x,3]' is 1, 2, 3
  // Writes "3/5", with the first number in the hint colour while it is too small. Without a limit (-1) it
  // writes only the first number.
  static std::string FormatFontColorStr(int currNum, int maxNum, const std::string& hintColor,
                                        const std::string& normalColor);
  static std::string FormatFontColor(const std::string& sourceStr, const std::string& color);
};
