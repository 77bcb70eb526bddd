/*
 * Parses and writes short texts: number lists, cell keys, shortened counts and query parameters.
 * Pieces that are no numbers never throw: `ToListInt` drops them, `Split` keeps the default in
 * their place, and `ToGrid` gives none.
 */
#include "core/grid/StringX.h"

#include "platform/base/Format.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"

std::vector<int> StringX::ToListInt(std::string_view input)
{
  std::vector<int> numbers;
  // Peels from the outside in, first quotes, then brackets, so the order of the trims must match
  // the nesting of the text.
  for (const std::string& piece :
       Text::Split(Text::Trim(Text::Trim(Text::Trim(input, "\""), "["), "]"), ",")) {
    if (const auto number = Text::ToNumber<int>(piece)) numbers.push_back(*number);
  }
  return numbers;
}

std::string StringX::ListIntToString(const std::vector<int>& list)
{
  std::string text;
  // The text is empty only before the first number, so no comma leads or trails.
  for (const int number : list) text += (text.empty() ? "" : ",") + std::to_string(number);
  return text;
}

std::optional<Grid> StringX::ToGrid(std::string_view key)
{
  const auto pieces = Text::Split(key, "x");
  if (pieces.size() < 2) return std::nullopt;
  const auto x = Text::ToNumber<int>(pieces[0]), y = Text::ToNumber<int>(pieces[1]);
  // Tests whether numbers were read, not their values, so "0x0" is a valid cell.
  return x && y ? std::optional<Grid>(Grid(*x, *y)) : std::nullopt;
}

std::vector<int> StringX::Split(std::string_view input, std::string_view split, int defaultsize,
                                int defaultvalue)
{
  // A negative size counts as 0 and gives an empty list.
  std::vector<int> numbers(static_cast<size_t>(std::max(defaultsize, 0)), defaultvalue);
  input = Text::Trim(input);
  for (size_t i = 0, begin = 0; i < numbers.size() && begin < input.size(); i++) {
    // Each character of `split` separates by itself. An unreadable piece still uses up its place:
    // "4,x,6" at "," with size 4 and default -1 gives 4, -1, 6, -1.
    const size_t end = std::min(input.find_first_of(split, begin), input.size());
    if (const auto number = Text::ToNumber<int>(input.substr(begin, end - begin))) numbers[i] = *number;
    begin = end + 1;
  }
  return numbers;
}

std::string StringX::WipeQuotationMark(std::string_view src)
{
  return std::string(Text::Trim(src, "\""));
}

std::string StringX::Quantize(int count)
{
  if (count < 1000) return std::to_string(count);
  // The divisor is a double to keep the fraction; 1500 / 1000 in whole numbers would be 1.
  if (count < 10000) return FormatNumber(count / 1000.0, "0.0") + "k";
  return FormatNumber(count / 10000.0, "0.0") + "w";
}

std::string StringX::RemoveEmoji(const std::string& str)
{
  std::u32string kept;
  for (const char32_t character : Text::Characters(str)) {
    // Compares whole characters, since these take four bytes each in UTF-8. Symbols outside the
    // range, such as U+2600, stay.
    const bool isEmoji = character >= 0x1f300 && character <= 0x1f6ff;
    if (!isEmoji) kept += character;
  }
  return Text::FromCharacters(kept);
}

std::string StringX::GetParam(std::string_view uri, std::string_view key)
{
  const size_t query = uri.find('?');
  if (query == uri.npos) return "";
  // Cuts off the fragment: "a?k=1#z" leaves "k=1". Without a "#" the length computed from npos
  // still exceeds the rest, so `substr` takes all of it.
  for (const std::string& pair : Text::Split(uri.substr(query + 1, uri.find('#', query) - query - 1), "&")) {
    const size_t equals = pair.find('=');
    // Unescapes only after splitting, so an escaped "&" or "=" stays part of its value. Only the
    // first "=" separates: "k=a=b" gives "a=b".
    if (equals != pair.npos && Uri::Unescape(pair.substr(0, equals)) == key)
      return Uri::Unescape(pair.substr(equals + 1));
  }
  return "";
}
