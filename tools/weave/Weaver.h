#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "Classes.h"
#include "Edits.h"

// Writes a check into each method of a source file, so that a script can replace the method while the game
// runs. A slot is put before the definition, and the body first calls what the slot holds. All lines keep
// their numbers.
//
//   static PatchSlot patch_Order_Take0("Order", "Take", 0); void Order::Take(int index)
//   { if (patch_Order_Take0) if (const PatchAnswer … = patch_Order_Take0.Call<void>(…, *this, index)) return;
//
// The first argument of the call is a function that runs the method itself, for scripts that ask for it. A
// constructor runs its own body first. A coroutine waits for the routine that the script returns.
class Weaver {
 public:
  Weaver(const Classes& classes, const SourceFile& file) : classes_(classes), file_(file), edits_(file.text)
  {
  }

  // Returns the text with the checks. `path` is the file's name for errors and debuggers.
  std::string Weave(const std::string& path);

  std::vector<std::string> covered;    // such as "OrderPanel.FindOrder 0 (int index) OrderPtr"
  std::vector<std::string> uncovered;  // such as "OrderPanel.title answers a reference"

 private:
  void WeaveMethod(const Function& method);
  void WeaveConstructor(const Function& method, const std::string& slot, const std::string& call);
  std::vector<std::string> Arguments(const Function& method);
  // The parameters that the method may change for its caller.
  static std::vector<std::string> Written(const Function& method);
  bool IsCoroutine(const Function& method) const;
  const Classes& classes_;
  const SourceFile& file_;
  Edits edits_;
  std::set<std::string> includes_;
  bool hasSlots_ = false;
};
