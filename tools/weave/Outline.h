#pragma once

#include <string>
#include <vector>

#include "Classes.h"

// A header whose methods have left their classes, so that they can be woven like those of a source file. Of
//
//   int count() const { return count_; }
//
// the header keeps the declaration, and the definitions get
//
//   auto Basket::count() const -> int { return count_; }
//
// Its classes also declare the lists of their members for scripts.
struct Outline {
  // `path` is what errors and debuggers call the file. All lines keep their numbers.
  Outline(const Classes& classes, const SourceFile& file, const std::string& path);

  std::string header, definitions;
  std::vector<std::string> covered;    // constructors of components that are left to the compiler
  std::vector<std::string> uncovered;  // "Basket.Sort is a template"
};
