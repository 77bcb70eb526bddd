#pragma once

#include <memory>
#include <string>

// A regular expression that ignores upper and lower case. `std::regex` is used only in the source file, as
// each file that includes it takes seconds longer to compile.
class Pattern {
 public:
  // Throws a `std::runtime_error` when the text isn't a valid pattern.
  explicit Pattern(const std::string& text);

  bool IsIn(const std::string& text) const;
  std::string Replace(const std::string& text, const std::string& with) const;

 private:
  struct Machine;
  std::shared_ptr<const Machine> machine_;
};
