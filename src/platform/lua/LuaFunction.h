#pragma once

#include "platform/base/Value.h"
#include "platform/lua/LuaRef.h"

// A function of a script, used as a callback. All errors are thrown as `LuaError`.
class LuaFunction : public AnyCallback {
 public:
  explicit LuaFunction(lua_State* lua) : function_(lua) {}  // the function on top of the stack

  Value Call(const Args& arguments) const override { return CallLending(arguments, 0); }
  Value CallLending(const Args& arguments, unsigned lent) const override
  {
    return CallLending(arguments, lent, nullptr);
  }
  // `answers` is set to whether the function returned something; nil counts too.
  Value CallLending(const Args& arguments, unsigned lent, bool* answers) const;
  const void* function() const override { return function_.address(); }
  const LuaRef& ref() const { return function_; }

 private:
  LuaRef function_;
};
