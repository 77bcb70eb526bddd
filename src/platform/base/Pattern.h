#pragma once

#include <memory>
#include <string>

// A regular expression that finds letters in any case. The library's own would be compiled anew into each
// file that uses it, which takes seconds.
class Pattern {
 public:
  // Throws a `std::runtime_error` for what is no pattern.
  explicit Pattern(const std::string& text);

  bool IsIn(const std::string& text) const;
  std::string Replace(const std::string& text, const std::string& with) const;

 private:
  struct Machine;
  std::shared_ptr<const Machine> machine_;
};
