#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Classes.h"

// Writes a check into each method of a source file, so that a script can replace it while the game runs: a
// slot before the definition, and in the body a call of what the slot holds. No line changes its number.
//
//   static PatchSlot patch1("OrderPanel", "SelectOrder", 0); void OrderPanel::SelectOrder(int index)
//   { if (patch1) return patch1.Call<void>(*this, index);
//
// A constructor runs its own body first; a coroutine waits for the routine that the script answers.
class Weaver {
 public:
  Weaver(const Classes& classes, const SourceFile& file) : classes_(classes), file_(file) {}

  // The text with the checks; `path` is what errors and debuggers call the file.
  std::string Weave(const std::string& path);

  std::vector<std::string> covered;    // "OrderPanel.SelectOrder 0"
  std::vector<std::string> uncovered;  // "OrderPanel.title answers a reference"

 private:
  struct Edit {
    size_t place;
    std::string text;
    size_t replaced;  // so many characters
  };

  void WeaveMethod(const Function& method);
  void WeaveConstructor(const Function& method, const std::string& slot, const std::string& call);
  std::vector<std::string> Arguments(const Function& method);
  bool IsCoroutine(const Function& method) const;
  // A call of the slot has to know classes that the file may only have announced.
  void IncludeClasses(const Function& method);
  void Put(const char* place, std::string text, size_t replaced = 0);

  const Classes& classes_;
  const SourceFile& file_;
  std::vector<Edit> edits_;
  std::set<std::string> includes_;
  int slots_ = 0;
};
