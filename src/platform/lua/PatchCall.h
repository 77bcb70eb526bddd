#pragma once

#include <memory>
#include <utility>

#include "platform/base/Value.h"

class PatchSlot;
class ScriptCall;
struct lua_State;

// A call of a patched method, while the script function that replaces the method runs. The script can run
// the method itself with `builtin`.
struct PatchCall {
  // Runs the method with the game's own arguments. It tells the script the answer, and returns the same
  // answer for the caller. None after a constructor, which has already run. It only refers to a function,
  // because a `std::function` for each method of the game would take long to compile.
  class Method {
   public:
    Method() = default;
    template <class F>
    explicit Method(const F& function)
        : function_(&function), run_([](const void* function, ScriptCall& script) {
            return (*static_cast<const F*>(function))(script);
          })
    {
    }
    explicit operator bool() const { return run_ != nullptr; }
    std::shared_ptr<void> operator()(ScriptCall& script) const { return run_(function_, script); }

   private:
    const void* function_ = nullptr;
    std::shared_ptr<void> (*run_)(const void* function, ScriptCall& script) = nullptr;
  };

  const PatchSlot& slot;
  const Args& arguments;  // the object and the arguments, as the script gets them
  const Method& method;
  std::shared_ptr<void> answer = {};  // of `method`
  Value shown = {};                   // the same for the script

  PatchCall* before = std::exchange(innermost, this);
  ~PatchCall() { innermost = before; }
  static inline PatchCall* innermost = nullptr;
};

// Adds `builtin` to the interpreter.
void AddBuiltin(lua_State* lua);
