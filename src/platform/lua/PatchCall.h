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
  const PatchSlot::Patch& patch;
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

// The method, if it has no object. Constructors have one.
const ScriptMember* FindStatic(const PatchSlot& slot);

// Adds `builtin` to the interpreter.
void AddBuiltin(lua_State* lua);
// Replaces the function at this place by a copy with the same upvalues, so that it can patch several methods.
void CopyFunction(lua_State* lua, int place);
// Gives the function on top of the stack a `builtin` of its own, which is the method of this patch also in
// callbacks that run later.
void BindBuiltin(lua_State* lua, const PatchSlot& slot, const PatchSlot::Patch& patch);
