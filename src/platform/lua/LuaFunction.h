#pragma once

#include "platform/base/Value.h"
#include "platform/lua/LuaRef.h"

// A function of a script as a callback. What it throws, and what goes wrong in it, comes out as a `LuaError`.
class LuaFunction : public AnyCallback {
 public:
  explicit LuaFunction(lua_State* lua) : function_(lua) {}  // on top of the stack

  Value Call(const Args& arguments) const override { return CallLending(arguments, 0); }
  Value CallLending(const Args& arguments, unsigned lent) const override
  {
    return CallLending(arguments, lent, nullptr);
  }
  // Tells whether the function answers anything, be it nil.
  Value CallLending(const Args& arguments, unsigned lent, bool* answers) const;
  const void* function() const override { return function_.address(); }
  const LuaRef& ref() const { return function_; }

 private:
  LuaRef function_;
};
