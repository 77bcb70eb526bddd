#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Functions for text, which is always UTF-8. Invalid bytes are read as U+FFFD.
struct Text {
  // Returns the character at `at` and moves `at` to the next one.
  static char32_t Next(std::string_view text, size_t& at);
  static void Append(std::string& text, char32_t character);
  static std::u32string Characters(std::string_view text);
  static std::string FromCharacters(std::u32string_view characters);
  static size_t Length(std::string_view text);  // number of characters

  // Some lengths and positions are counted in UTF-16 units, where characters above U+FFFF count twice.
  static size_t Utf16Length(std::string_view text);
  static std::u16string ToUtf16(std::string_view text);
  static std::string FromUtf16(std::u16string_view units);

  static std::string_view Trim(std::string_view text, std::string_view characters = " \t\r\n\v\f");
  static std::vector<std::string> Split(std::string_view text,
                                        std::string_view separator);  // keeps empty parts
  static std::string Replace(std::string_view text, std::string_view what, std::string_view with);
  // Changes only the letters A to Z.
  static std::string ToLower(std::string_view text);
  static bool EqualsIgnoringCase(std::string_view a, std::string_view b);

  // Reads the whole text as a number; spaces around it are ignored. None when it isn't a number or is too
  // large.
  template <class T>
  static std::optional<T> ToNumber(std::string_view text)
  {
    text = Trim(text);
    if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
  }
};
