#pragma once

#include <string>
#include <vector>

// Changes to a text, told in any order and made at once.
class Edits {
 public:
  explicit Edits(const std::string& text) : text_(text) {}

  // Puts something before this place in the text, over so many characters of it.
  void Put(const char* place, std::string text, size_t replaced = 0);
  std::string Apply();

 private:
  struct Edit {
    size_t place;
    std::string text;
    size_t replaced;
  };

  const std::string& text_;
  std::vector<Edit> edits_;
};
