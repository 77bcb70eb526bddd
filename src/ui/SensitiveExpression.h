#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

// Finds and masks banned words in what players write.
class SensitiveExpression : public SingletonProvider<SensitiveExpression> {
 public:
  SensitiveExpression();

  bool IsSensitive(const std::string& raw) const;
  // Each banned word becomes one "*". Those with Latin letters are found in any case.
  std::string ConvertWordWithFilter(const std::string& raw) const;

 private:
  std::vector<std::string> words;
};
