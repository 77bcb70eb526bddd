#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "platform/assets/Layout.h"

// Mistakes in the content, each with the file and line where it can be corrected. A mistake in a piece is
// listed only once, however many layouts use the piece.
class Problems {
 public:
  void Add(const std::string& file, int line, const std::string& problem)
  {
    std::string text = file + (line > 0 ? ":" + std::to_string(line) : "") + ": " + problem;
    if (std::find(list_.begin(), list_.end(), text) == list_.end()) list_.push_back(std::move(text));
  }
  void Add(const Layout::Place& place, const std::string& problem)
  {
    Add(place.file ? *place.file : "", place.line, problem);
  }
  const std::vector<std::string>& list() const { return list_; }
  bool empty() const { return list_.empty(); }

 private:
  std::vector<std::string> list_;
};
