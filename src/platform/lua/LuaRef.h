#pragma once

#include <memory>

struct lua_State;

// Keeps something of the interpreter for C++: a table, a function, a coroutine. It is dead once the
// interpreter has ended.
class LuaRef {
 public:
  explicit LuaRef(lua_State* lua);  // takes what lies on top of the stack
  LuaRef(const LuaRef&) = delete;
  LuaRef& operator=(const LuaRef&) = delete;
  ~LuaRef();

  // The main thread of its interpreter, with room on the stack; throws when that has ended.
  lua_State* state() const;
  void Push(lua_State* lua) const;  // on the stack of any thread of that interpreter
  const void* address() const { return address_; }

 private:
  std::weak_ptr<lua_State> lua_;
  const void* address_;
  int reference_;
};
