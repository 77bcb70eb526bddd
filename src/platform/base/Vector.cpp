/*
 * Blends colours and reads colours and numbers from text. Both readers use std::from_chars, which
 * ignores the locale, and check that it used up every character, so "12x" is refused instead of
 * read as 12.
 */
#include "platform/base/Vector.h"

#include <charconv>

Color Color::Lerp(Color from, Color to, float t)
{
  return {::Lerp(from.r, to.r, t), ::Lerp(from.g, to.g, t), ::Lerp(from.b, to.b, t), ::Lerp(from.a, to.a, t)};
}

Color Color::FromHex(std::string_view text, bool* isColor)
{
  if (isColor) *isColor = false;
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return {};
  unsigned bytes = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bytes, 16);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  // Six digits get full opacity as a last byte, so both lengths are taken apart alike: "ff8000"
  // becomes 0xff8000ff.
  if (text.size() == 6) bytes = bytes << 8 | 0xff;
  if (isColor) *isColor = true;
  const auto part = [&](int shift) { return static_cast<float>(bytes >> shift & 0xff) / 255; };
  return {part(24), part(16), part(8), part(0)};
}

int ReadNumbers(std::string_view text, std::span<float> numbers)
{
  constexpr std::string_view space = " \t\r\n";
  size_t count = 0;
  for (size_t at = text.find_first_not_of(space); at < text.size(); at = text.find_first_not_of(space, at)) {
    // Numbers read before a failure stay in the span.
    if (count == numbers.size()) return -1;
    // After the last number no blank is found, and the minimum turns npos into the text's end.
    const char* end = text.data() + std::min(text.find_first_of(space, at), text.size());
    const auto [stop, error] = std::from_chars(text.data() + at, end, numbers[count++]);
    if (error != std::errc() || stop != end) return -1;
    at = end - text.data();
  }
  return static_cast<int>(count);
}
