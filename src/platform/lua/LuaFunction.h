#pragma once

#include <functional>

#include "platform/base/Value.h"
#include "platform/lua/LuaRef.h"
#include "platform/lua/LuaValues.h"

// A function of a script, used as a callback. All errors are thrown as `LuaError`.
class LuaFunction : public AnyCallback {
 public:
  explicit LuaFunction(lua_State* lua) : function_(lua) {}  // the function on top of the stack

  Value Call(const Args& arguments) const override { return CallLending(arguments, 0); }
  Value CallLending(const Args& arguments, unsigned lent) const override
  {
    return CallLending(arguments, lent, lent, ReadValue);
  }
  // The script may need the records in `copied` after the call, for example in a callback. Then it has copies
  // of them, as they were before the call. `read` gets the place of the answer on the stack. It isn't called
  // when the function returns nothing, but nil is an answer.
  using Read = std::function<Value(lua_State* lua, int answer)>;
  Value CallLending(const Args& arguments, unsigned lent, unsigned copied, const Read& read) const;
  const void* function() const override { return function_.address(); }
  const LuaRef& ref() const { return function_; }

 private:
  LuaRef function_;
};
