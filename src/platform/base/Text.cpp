/*
 * Converts between UTF-8, code points and UTF-16, and trims, splits, replaces and compares text.
 * `Next` decodes and `Append` encodes one character, and the conversions and lengths are loops
 * over these two, so they share one treatment of invalid input: U+FFFD takes its place. The other
 * functions work on bytes.
 */
#include "platform/base/Text.h"

#include <algorithm>

namespace {

constexpr char32_t replacement = 0xfffd;

bool IsSurrogate(char32_t unit)
{
  return unit >= 0xd800 && unit < 0xe000;
}

char ToLowerLetter(char c)
{
  // Bytes from 0x80 up are unchanged, so UTF-8 sequences stay intact.
  return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c;
}

}  // namespace

char32_t Text::Next(std::string_view text, size_t& at)
{
  // Needs `at` below the size of the text. `at` moves past one byte here and past the rest only on
  // success, so after an error the following bytes are read again: E2 82 41 gives U+FFFD, U+FFFD
  // and "A".
  const auto first = static_cast<unsigned char>(text[at++]);
  if (first < 0x80) return first;
  // The number of bytes that must follow. C0 and C1 could only start overlong forms, and F5 and
  // above would exceed U+10FFFF, so they count as invalid.
  const int more = first >= 0xf0 && first < 0xf5   ? 3
                   : first >= 0xe0 && first < 0xf0 ? 2
                   : first >= 0xc2 && first < 0xe0 ? 1
                                                   : 0;
  if (more == 0) return replacement;
  // Keeps the payload bits of the first byte. For E2 82 AC, `more` is 2 and the mask 0x0f: 0x2
  // becomes 0x82 and then 0x20ac.
  char32_t character = first & (0x3f >> more);
  size_t end = at;
  for (int i = 0; i < more; i++, end++) {
    if (end >= text.size() || (text[end] & 0xc0) != 0x80) return replacement;
    character = character << 6 | (text[end] & 0x3f);
  }
  // The smallest character that needs each length. E0 80 80 would decode to 0, which is below
  // 0x800, so it is refused as overlong.
  constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
  if (character < least[more] || character > 0x10ffff || IsSurrogate(character)) return replacement;
  at = end;
  return character;
}

void Text::Append(std::string& text, char32_t character)
{
  if (character > 0x10ffff || IsSurrogate(character)) character = replacement;
  const auto rest = [&](int shift) { text += static_cast<char>(0x80 | (character >> shift & 0x3f)); };
  if (character < 0x80) {
    text += static_cast<char>(character);
  } else if (character < 0x800) {
    text += static_cast<char>(0xc0 | character >> 6);
    rest(0);
  } else if (character < 0x10000) {
    text += static_cast<char>(0xe0 | character >> 12);
    rest(6);
    rest(0);
  } else {
    text += static_cast<char>(0xf0 | character >> 18);
    rest(12);
    rest(6);
    rest(0);
  }
}

std::u32string Text::Characters(std::string_view text)
{
  std::u32string characters;
  for (size_t at = 0; at < text.size();) characters += Next(text, at);
  return characters;
}

std::string Text::FromCharacters(std::u32string_view characters)
{
  std::string text;
  for (const char32_t character : characters) Append(text, character);
  return text;
}

size_t Text::Length(std::string_view text)
{
  size_t length = 0;
  for (size_t at = 0; at < text.size(); length++) Next(text, at);
  return length;
}

size_t Text::Utf16Length(std::string_view text)
{
  size_t length = 0;
  for (size_t at = 0; at < text.size();) length += Next(text, at) > 0xffff ? 2 : 1;
  return length;
}

std::u16string Text::ToUtf16(std::string_view text)
{
  std::u16string units;
  for (size_t at = 0; at < text.size();) {
    const char32_t character = Next(text, at);
    if (character > 0xffff) {
      // U+1F600 minus 0x10000 is 0xf600, whose upper bits 0x3d give D83D. The lower ten bits,
      // 0x200, give DE00; the subtraction doesn't affect them.
      units += static_cast<char16_t>(0xd800 + ((character - 0x10000) >> 10));
      units += static_cast<char16_t>(0xdc00 + (character & 0x3ff));
    } else {
      units += static_cast<char16_t>(character);
    }
  }
  return units;
}

std::string Text::FromUtf16(std::u16string_view units)
{
  std::string text;
  for (size_t i = 0; i < units.size(); i++) {
    // A surrogate without its partner fails this test, and `Append` turns it into U+FFFD.
    const bool isPair = units[i] >= 0xd800 && units[i] < 0xdc00 && i + 1 < units.size() &&
                        units[i + 1] >= 0xdc00 && units[i + 1] < 0xe000;
    if (isPair) {
      Append(text, 0x10000 + ((units[i] - 0xd800) << 10) + (units[i + 1] - 0xdc00));
      i++;
    } else {
      Append(text, units[i]);
    }
  }
  return text;
}

std::string_view Text::Trim(std::string_view text, std::string_view characters)
{
  const size_t first = text.find_first_not_of(characters);
  if (first == std::string_view::npos) return {};
  // The result is a view into `text`, so it is valid only as long as that is.
  return text.substr(first, text.find_last_not_of(characters) - first + 1);
}

std::vector<std::string> Text::Split(std::string_view text, std::string_view separator)
{
  std::vector<std::string> parts;
  size_t from = 0;
  // An empty separator would match without moving on, so the text then stays one part. "a;;b"
  // gives "a", "" and "b", and an empty text gives one empty part.
  for (size_t at; !separator.empty() && (at = text.find(separator, from)) != std::string_view::npos;) {
    parts.emplace_back(text.substr(from, at - from));
    from = at + separator.size();
  }
  parts.emplace_back(text.substr(from));
  return parts;
}

std::string Text::Replace(std::string_view text, std::string_view what, std::string_view with)
{
  std::string result;
  size_t from = 0;
  // Continues after each match in the source, so inserted text isn't searched again: replacing "a"
  // with "aa" ends.
  for (size_t at; !what.empty() && (at = text.find(what, from)) != std::string_view::npos;) {
    result.append(text, from, at - from).append(with);
    from = at + what.size();
  }
  return result.append(text, from);
}

std::string Text::ToLower(std::string_view text)
{
  std::string result(text);
  std::transform(result.begin(), result.end(), result.begin(), ToLowerLetter);
  return result;
}

bool Text::EqualsIgnoringCase(std::string_view a, std::string_view b)
{
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [](char x, char y) { return ToLowerLetter(x) == ToLowerLetter(y); });
}
