#pragma once

#include <string>
#include <vector>

#include "config/data/texts.h"
#include "core/basics/Singleton.h"

// Finds banned words in texts of players and replaces them.
class SensitiveExpression : public SingletonProvider<SensitiveExpression> {
 public:
  bool IsSensitive(const std::string& raw);
  // Replaces each banned word by one "*". Words with Latin letters are used as patterns, in upper and lower
  // case.
  std::string ConvertWordWithFilter(const std::string& raw);

  // The same with one pattern of all words, such as "bad|worse". Blanks and signs are removed from the words.
  std::string CreatePattern(
      const std::vector<Vd_game_banedtextConfig>& list);  // the next calls use this list
  // Uses the pattern from its first call.
  std::string WordsFilter(const std::string& raw);
  // Keeps letters, digits and all characters that aren't ASCII.
  std::string trimSpecificSymbol(const std::string& src);

 private:
  const std::vector<std::string>& Words();

  std::vector<std::string> words;     // read from the table when it is loaded
  std::vector<std::string> reg_word;  // the words of the pattern, in lower case
};
