/*
 * Puts values into the formulas of a text and calculates those that are complete. `Put` finds each
 * pair of braces, `PutInFormula` swaps the name for its value, and `Reader` tries to calculate the
 * result. A formula that can't be calculated yet keeps its braces, so further calls can fill in
 * other names one by one.
 */
#include "tools/pack/Formulas.h"

#include <algorithm>
#include <charconv>
#include <iterator>
#include <optional>

namespace {

// Calculates a formula. Returns nothing when the text is no formula, or still has names in it.
class Reader {
 public:
  explicit Reader(std::string_view text) : rest_(text) {}

  std::optional<double> Read()
  {
    const auto sum = Sum();
    // Anything left after the sum, as in "2 3", means that the text is no formula.
    return sum && Next() == '\0' ? sum : std::nullopt;
  }

 private:
  // Skips spaces and shows the next character without taking it; '\0' stands for the end.
  char Next()
  {
    while (rest_.starts_with(' ')) rest_.remove_prefix(1);
    return rest_.empty() ? '\0' : rest_.front();
  }
  bool Take(char wanted)
  {
    if (Next() != wanted) return false;
    rest_.remove_prefix(1);
    return true;
  }
  std::optional<double> Sum()
  {
    auto sum = Product();
    while (sum && (Next() == '+' || Next() == '-')) {
      // Takes just one sign, since the second `Take` runs only if the first fails. Going from left
      // to right makes "7-2-1" 4, not 6.
      const bool isMinus = !Take('+') && Take('-');
      const auto next = Product();
      if (!next) return std::nullopt;
      *sum += isMinus ? -*next : *next;
    }
    return sum;
  }
  std::optional<double> Product()
  {
    auto product = Part();
    while (product && (Next() == '*' || Next() == '/')) {
      const bool isDivided = !Take('*') && Take('/');
      const auto next = Part();
      // A division by zero gives no number, so the formula stays in its braces.
      if (!next || (isDivided && *next == 0)) return std::nullopt;
      *product = isDivided ? *product / *next : *product * *next;
    }
    return product;
  }
  std::optional<double> Part()
  {
    // A sign may follow an operator. This lets negative values be put in as they are: "5-n" with
    // -3 becomes "5--3", which is 8.
    if (Take('-')) {
      const auto part = Part();
      return part ? std::optional(-*part) : std::nullopt;
    }
    if (Take('(')) {
      const auto sum = Sum();
      return Take(')') ? sum : std::nullopt;
    }
    // Skips spaces, which `from_chars` doesn't do itself. It fails on a name such as "w", and so
    // an unfilled formula is left alone.
    Next();
    double number = 0;
    const auto [end, error] = std::from_chars(rest_.data(), rest_.data() + rest_.size(), number);
    if (error != std::errc()) return std::nullopt;
    rest_.remove_prefix(static_cast<size_t>(end - rest_.data()));
    return number;
  }

  std::string_view rest_;
};

std::string Written(double number)
{
  char text[32];
  // Turns -0 into 0, which would otherwise be written as "-0".
  const auto end = std::to_chars(std::begin(text), std::end(text), number == 0 ? 0 : number).ptr;
  return {text, end};
}

bool IsLetter(char c)
{
  return c >= 'a' && c <= 'z';
}

// Compares whole runs of small letters, so "w" isn't replaced inside "width". The name must not be
// empty, or the loop would never move on.
std::string PutInFormula(std::string_view formula, std::string_view name, std::string_view value)
{
  std::string result;
  for (size_t at = 0; at < formula.size();) {
    size_t end = at;
    while (end < formula.size() && IsLetter(formula[end])) end++;
    if (formula.substr(at, end - at) == name) {
      result += value;
    } else {
      // Other characters are copied one at a time; without the `max`, `at` would stand still on
      // them.
      end = std::max(end, at + 1);
      result += formula.substr(at, end - at);
    }
    at = end;
  }
  return result;
}

}  // namespace

std::string Formulas::Put(std::string_view text, std::string_view name, std::string_view value)
{
  std::string result;
  while (!text.empty()) {
    const size_t begin = text.find('{'), end = text.find('}', begin);
    if (end == std::string_view::npos) break;
    const auto before = text.substr(begin + 1, end - begin - 1);
    const std::string formula = PutInFormula(before, name, value);
    // A formula without this name isn't calculated. With w = 640, "{w/2-12} {h+48}" becomes "308
    // {h+48}", and h = 400 then makes it "308 448".
    const auto number = formula == before ? std::nullopt : Reader(formula).Read();
    result += text.substr(0, begin);
    result += number ? Written(*number) : "{" + formula + "}";
    text.remove_prefix(end + 1);
  }
  return result.append(text);
}
