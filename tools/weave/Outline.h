#pragma once

#include <string>
#include <vector>

#include "Classes.h"

// A header whose methods are defined outside of their classes, so that they can be woven like those of a
// source file. For example, this method
//
//   int count() const { return count_; }
//
// is only declared in the header, and `definitions` gets
//
//   auto Basket::count() const -> int { return count_; }
//
// The classes also declare the lists of their members for scripts. Shared objects can hand out pointers to
// themselves, so that the patches of their methods can keep them and pass them on.
struct Outline {
  // `path` is the file's name for errors and debuggers. All lines keep their numbers.
  Outline(const Classes& classes, const SourceFile& file, const std::string& path);

  std::string header, definitions;
  std::vector<std::string> covered;    // constructors of components that the compiler writes itself
  std::vector<std::string> uncovered;  // such as "Basket.Sort is a template"
};
