#pragma once

#include <memory>

struct lua_State;

// Keeps a value of the interpreter for C++, such as a table, a function or a coroutine. It is invalid after
// the interpreter was closed.
class LuaRef {
 public:
  explicit LuaRef(lua_State* lua);  // takes the value from the top of the stack
  LuaRef(const LuaRef&) = delete;
  LuaRef& operator=(const LuaRef&) = delete;
  ~LuaRef();

  // The main thread of its interpreter, with enough space on the stack. Throws when the interpreter was
  // closed.
  lua_State* state() const;
  void Push(lua_State* lua) const;  // `lua` may be any thread of the same interpreter
  const void* address() const { return address_; }

 private:
  std::weak_ptr<lua_State> lua_;
  const void* address_;
  int reference_;
};
