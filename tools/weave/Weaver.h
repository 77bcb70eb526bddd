#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Classes.h"
#include "Edits.h"

// Writes a check into each method of a source file, so that a script can replace it while the game runs: a
// slot before the definition, and in the body a call of what the slot holds. No line changes its number.
//
//   static PatchSlot patch1("OrderPanel", "SelectOrder", 0); void OrderPanel::SelectOrder(int index)
//   { if (patch1) if (const PatchAnswer patch1_ = patch1.Call<void>(*this, index)) return;
//
// A constructor runs its own body first; a coroutine waits for the routine that the script answers.
class Weaver {
 public:
  Weaver(const Classes& classes, const SourceFile& file) : classes_(classes), file_(file), edits_(file.text)
  {
  }

  // The text with the checks; `path` is what errors and debuggers call the file.
  std::string Weave(const std::string& path);

  std::vector<std::string> covered;    // "OrderPanel.SelectOrder 0"
  std::vector<std::string> uncovered;  // "OrderPanel.title answers a reference"

 private:
  void WeaveMethod(const Function& method);
  void WeaveConstructor(const Function& method, const std::string& slot, const std::string& call);
  std::vector<std::string> Arguments(const Function& method);
  bool IsCoroutine(const Function& method) const;
  const Classes& classes_;
  const SourceFile& file_;
  Edits edits_;
  std::set<std::string> includes_;
  int slots_ = 0;
};
