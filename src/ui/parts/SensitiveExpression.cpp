/*
 * Finds banned words in a text or replaces them with "*". The words come from a config table, are
 * loaded on first use and stay in the shared list `words`. `IsSensitive` and
 * `ConvertWordWithFilter` use them as written there, while `WordsFilter` works with a list of its
 * own, `reg_word`, made from the words without their symbols.
 */
#include "ui/parts/SensitiveExpression.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "platform/base/Pattern.h"
#include "platform/base/Text.h"

namespace {

bool IsLatin(unsigned char letter)
{
  return letter < 128 && std::isalpha(letter);
}

// `ToLower` changes only Latin letters, so the text keeps its length.
void Mask(std::string& text, const std::string& word, bool isAnyCase)
{
  const std::string wanted = isAnyCase ? Text::ToLower(word) : word;
  size_t at = 0;
  // The text is lowered again in each round because it has changed. `at++` steps over the new
  // star, so a banned "*" can't be found in its own replacement forever.
  while ((at = (isAnyCase ? Text::ToLower(text) : text).find(wanted, at)) != std::string::npos)
    text.replace(at++, word.size(), "*");
}

// False when the word isn't a valid pattern, or a pattern that also matches an empty text.
bool MaskPattern(std::string& text, const std::string& word)
try {
  const Pattern pattern(word);
  // Such a pattern would put stars between all letters. The caller then masks the word as plain
  // text.
  if (pattern.IsIn("")) return false;
  text = pattern.Replace(text, "*");
  return true;
} catch (const std::runtime_error&) {
  return false;
}

}  // namespace

const std::vector<std::string>& SensitiveExpression::Words()
{
  if (!words.empty()) return words;
  for (const auto& row : ConfigManager::FindTable<Vd_game_banedtextConfig>()) {
    // An empty word would be found at every place: `IsSensitive` would be true for any text, and
    // `Mask` would never end.
    if (!row.banedList.empty()) words.push_back(row.banedList);
  }
  return words;
}

bool SensitiveExpression::IsSensitive(const std::string& raw)
{
  std::string text = Text::ToLower(raw);
  if (VadiriZuz::ConstValue("IsSensitiveTrimSpace") == 1) std::erase(text, ' ');
  return std::ranges::any_of(
      Words(), [&](const std::string& word) { return text.find(Text::ToLower(word)) != std::string::npos; });
}

std::string SensitiveExpression::ConvertWordWithFilter(const std::string& raw)
{
  std::string text = raw;
  for (const std::string& word : Words()) {
    // "bad" is searched in any case, "b[ae]d" is tried as a pattern, and "b.d" is plain text in
    // its exact case, as is a word without Latin letters.
    const bool isAnyCase =
        std::any_of(word.begin(), word.end(), IsLatin) && word.find_first_of("|*.") == std::string::npos;
    const bool isPattern = isAnyCase && word.find_first_of("?+()[]{}^$\\") != std::string::npos;
    if (!isPattern || !MaskPattern(text, word)) Mask(text, word, isAnyCase);
  }
  return text;
}

std::string SensitiveExpression::trimSpecificSymbol(const std::string& src)
{
  std::string kept;
  // Bytes above 127 are kept, so letters of several bytes stay whole: "b-a.d" becomes "bad".
  std::copy_if(src.begin(), src.end(), std::back_inserter(kept),
               [](unsigned char letter) { return letter > 127 || std::isalnum(letter); });
  return kept;
}

std::string SensitiveExpression::CreatePattern(const std::vector<Vd_game_banedtextConfig>& list)
{
  // This has to come first: `Words` loads the table only while the list is empty, so rows added
  // earlier would keep it from loading.
  Words();
  for (const auto& row : list) {
    if (!row.banedList.empty()) words.push_back(row.banedList);
  }
  std::string pattern;
  for (const std::string& word : words) {
    if (&word != &words.front()) pattern += '|';
    pattern += trimSpecificSymbol(word);
  }
  return pattern;
}

// At each place the first banned word that fits is replaced.
std::string SensitiveExpression::WordsFilter(const std::string& raw)
{
  if (reg_word.empty()) {
    reg_word = Text::Split(Text::ToLower(CreatePattern({})), "|");
    // Words made only of symbols leave empty pieces. They would fit everywhere, and `at` would
    // never move on.
    std::erase(reg_word, "");
  }
  const std::string text = Text::ToLower(raw);
  std::string masked;
  for (size_t at = 0; at < raw.size();) {
    const auto word = std::find_if(reg_word.begin(), reg_word.end(), [&](const std::string& banned) {
      return text.compare(at, banned.size(), banned) == 0;
    });
    const bool isBanned = word != reg_word.end();
    masked += isBanned ? '*' : raw[at];
    // With "bad" in the list, "xBADy" becomes "x*y". If "ba" stands before "bad", it wins and
    // "bad" becomes "*d".
    at += isBanned ? word->size() : 1;
  }
  return masked;
}
