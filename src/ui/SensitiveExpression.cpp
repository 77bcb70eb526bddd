/*
 * Loads the banned words once, when the object is made, and then tests or masks texts by plain
 * substring search.
 */
#include "ui/SensitiveExpression.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "platform/base/Text.h"

SensitiveExpression::SensitiveExpression()
{
  for (const auto& row : ConfigManager::FindTable<Vd_game_banedtextConfig>()) {
    // An empty word would be found in every text, and masking it would insert "*" without end.
    if (!row.banedList.empty()) words.push_back(row.banedList);
  }
}

bool SensitiveExpression::IsSensitive(const std::string& raw) const
{
  std::string text = Text::ToLower(raw);
  if (VadiriZuz::ConstValue("IsSensitiveTrimSpace") == 1) std::erase(text, ' ');
  return std::any_of(words.begin(), words.end(), [&](const std::string& word) {
    return text.find(Text::ToLower(word)) != std::string::npos;
  });
}

std::string SensitiveExpression::ConvertWordWithFilter(const std::string& raw) const
{
  std::string text = raw;
  for (const std::string& word : words) {
    const bool isLatin = std::any_of(
        word.begin(), word.end(), [](unsigned char letter) { return letter < 128 && std::isalpha(letter); });
    // Words holding "|", "*" or "." are sought exactly as written, case included.
    const bool isAnyCase = isLatin && word.find_first_of("|*.") == std::string::npos;
    const std::string wanted = isAnyCase ? Text::ToLower(word) : word;
    // Stepping past each new "*" keeps it from being searched again: with "bad", "Bad bad" becomes
    // "* bad", then "* *".
    size_t at = 0;
    // Lower case has the same length: only Latin letters change.
    while ((at = (isAnyCase ? Text::ToLower(text) : text).find(wanted, at)) != std::string::npos)
      text.replace(at++, word.size(), "*");
  }
  return text;
}
