#pragma once

#include <string>
#include <vector>

// Collects changes to a text in any order, and then makes them all at once.
class Edits {
 public:
  explicit Edits(const std::string& text) : text_(text) {}

  // Puts a text in at this place. It replaces the next `replaced` characters.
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
