/*
 * Fills places such as {0} or {1:F2} in a text and writes numbers by short patterns. Format cuts
 * the text into plain parts and places, and hands places with a pattern to FormatNumber. This gets
 * the digit counts from ReadPattern, arranges the digits without the sign and adds the sign last.
 * An empty result tells Format that it failed, and the place stays as written.
 */
#include "platform/base/Format.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <optional>

#include "platform/base/Text.h"

namespace {

// The least number of digits before the point and the exact number after it.
struct Digits {
  int before = 1, after = 0;
};

std::optional<Digits> ReadPattern(std::string_view pattern)
{
  constexpr int most = 30;
  if (pattern.starts_with('D') || pattern.starts_with('F')) {
    // A bare "F" means two decimals, a bare "D" one digit.
    const auto count =
        pattern.size() == 1 ? (pattern[0] == 'F' ? 2 : 1) : Text::ToNumber<int>(pattern.substr(1));
    if (!count || *count < 0 || *count > most) return std::nullopt;
    return pattern[0] == 'D' ? Digits{std::max(*count, 1), 0} : Digits{1, *count};
  }
  // For "00.0" the dot is at 2 and there are 3 zeros in 4 characters, which gives 2 digits before
  // and 1 after. A second dot fails the count of zeros.
  const size_t dot = std::min(pattern.find('.'), pattern.size());
  const bool hasOnlyZeros = std::count(pattern.begin(), pattern.end(), '0') ==
                            static_cast<int>(pattern.size() - (dot < pattern.size()));
  if (pattern.empty() || !hasOnlyZeros || pattern.size() > most) return std::nullopt;
  return Digits{static_cast<int>(dot), dot < pattern.size() ? static_cast<int>(pattern.size() - dot - 1) : 0};
}

// Rounds the decimal number that players see. As a binary number, 0.35 is slightly too small and would be
// rounded down to 0.3.
std::string Rounded(double number, int decimals)
{
  // Large enough for any double: up to 309 digits, the point and at most 30 decimals.
  std::string text(400, '\0');
  // The tiny factor lifts 0.35 just above the half, so one decimal gives 0.4.
  text.resize(std::snprintf(text.data(), text.size(), "%.*f", decimals, std::fabs(number) * (1 + 1e-15)));
  return text;
}

std::string ArgumentText(const Value& argument)
{
  if (argument.kind() == Value::Kind::Bool) return argument.As<bool>() ? "True" : "False";
  return argument.ToText();
}

}  // namespace

std::string FormatNumber(const Value& number, std::string_view pattern)
{
  const auto digits = ReadPattern(pattern);
  const auto kind = number.kind();
  // Relies on the order of Value::Kind: the kinds of numbers must stand together from Int to
  // Double.
  if (!digits || kind < Value::Kind::Int || kind > Value::Kind::Double) return "";

  std::string text;
  const bool isWhole = kind == Value::Kind::Int || kind == Value::Kind::Long;
  if (isWhole) {
    text = number.ToText();
    // Removing the sign from the text also works for the smallest integer, which has no positive
    // counterpart.
    if (text.starts_with('-')) text.erase(0, 1);
    if (digits->after > 0) text += '.' + std::string(digits->after, '0');
  } else {
    // For a float, use its shortest decimal form.
    const auto value = Text::ToNumber<double>(number.ToText());
    if (!value || !std::isfinite(*value)) return number.ToText();
    text = Rounded(*value, digits->after);
  }
  const size_t before = std::min(text.find('.'), text.size());
  if (before < static_cast<size_t>(digits->before)) text.insert(0, digits->before - before, '0');
  // A number that is rounded to zero loses its sign: -0.04 with "F1" is "0.0".
  const bool isNegative =
      number.ToText().starts_with('-') && text.find_first_of("123456789") != std::string::npos;
  return isNegative ? '-' + text : text;
}

std::string Format(std::string_view text, const Args& arguments, bool* isWhole)
{
  std::string result;
  bool filledAll = true;
  while (!text.empty()) {
    const size_t open = std::min(text.find('{'), text.size());
    result += text.substr(0, open);
    text.remove_prefix(open);
    if (text.empty()) break;

    const size_t close = text.find_first_of("{}", 1);
    // This brace doesn't begin a place. Only the brace is copied, so a later place is still found:
    // in "{a{0}" the {0} is filled.
    if (close == std::string_view::npos || text[close] == '{') {
      filledAll = false;
      result += '{';
      text.remove_prefix(1);
      continue;
    }
    const std::string_view place = text.substr(1, close - 1);
    const size_t colon = std::min(place.find(':'), place.size());
    const auto index = Text::ToNumber<unsigned>(place.substr(0, colon));
    std::string filled;
    bool isFilled = index && *index < arguments.size();
    if (isFilled && colon < place.size()) {
      filled = FormatNumber(arguments[*index], place.substr(colon + 1));
      isFilled = !filled.empty();
    } else if (isFilled) {
      filled = ArgumentText(arguments[*index]);
    }
    filledAll &= isFilled;
    result += isFilled ? std::string_view(filled) : text.substr(0, close + 1);
    text.remove_prefix(close + 1);
  }
  if (isWhole) *isWhole = filledAll;
  return result;
}
