#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Work with text, which is UTF-8 everywhere. Bytes that aren't read as the replacement character U+FFFD.
struct Text {
  // The character at `at`, which moves on behind it.
  static char32_t Next(std::string_view text, size_t& at);
  static void Append(std::string& text, char32_t character);
  static std::u32string Characters(std::string_view text);
  static std::string FromCharacters(std::u32string_view characters);
  static size_t Length(std::string_view text);  // in characters

  // Some lengths and places count UTF-16 units, where characters above U+FFFF take two.
  static size_t Utf16Length(std::string_view text);
  static std::u16string ToUtf16(std::string_view text);
  static std::string FromUtf16(std::u16string_view units);

  static std::string_view Trim(std::string_view text, std::string_view characters = " \t\r\n\v\f");
  static std::vector<std::string> Split(std::string_view text,
                                        std::string_view separator);  // empty parts too
  static std::string Replace(std::string_view text, std::string_view what, std::string_view with);
  // Of the letters A to Z; others stay.
  static std::string ToLower(std::string_view text);
  static bool EqualsIgnoringCase(std::string_view a, std::string_view b);

  // The whole text as a number, white space around it aside; none when it is something else or too large.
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
