#pragma once

#include <string>
#include <vector>

#include "config/data/texts.h"
#include "core/Singleton.h"

// Finds and masks banned words in what players write.
class SensitiveExpression : public SingletonProvider<SensitiveExpression> {
 public:
  bool IsSensitive(const std::string& raw);
  // Each banned word becomes one "*". Those with Latin letters are found in any case, as patterns.
  std::string ConvertWordWithFilter(const std::string& raw);

  // The same by one pattern of all words, from which blanks and signs are left out: "bad|worse".
  std::string CreatePattern(const std::vector<Vd_game_banedtextConfig>& list);  // with these from now on
  std::string WordsFilter(const std::string& raw);                              // by that of the first call
  static std::string trimSpecificSymbol(const std::string& src);  // letters, digits and all foreign ones

 private:
  const std::vector<std::string>& Words();

  std::vector<std::string> words;     // of the table as soon as that is there
  std::vector<std::string> reg_word;  // what the pattern finds, in lower case
};
