#pragma once

#include <exception>
#include <memory>
#include <string>
#include <utility>

#include "platform/lua/PatchSlot.h"

struct lua_State;

// A call of a patched method, while the script function that replaces the method runs. The script can run
// the method itself with `builtin`.
struct PatchCall {
  const PatchSlot& slot;
  const Args& arguments;  // the object and the arguments, as the script gets them
  const PatchSlot::Original& original;
  std::shared_ptr<void> ownAnswer = {};  // of the method itself
  Value answerForScript = {};            // the same answer
  std::exception_ptr error = {};         // what the method itself has thrown
  std::string problem = {};              // its text

  PatchCall* before = std::exchange(innermost, this);
  ~PatchCall() { innermost = before; }
  static inline PatchCall* innermost = nullptr;
};

// Adds `builtin` to the interpreter.
void AddBuiltin(lua_State* lua);
