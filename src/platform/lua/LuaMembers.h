#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"
#include "platform/lua/ScriptClass.h"

struct lua_State;
struct TypeInfo;

// The members that a script reaches of a thing or record by name: those of its REFLECT list, and of a class
// of the game all others too.
class LuaMembers {
 public:
  explicit LuaMembers(const Value& owner);

  std::string name() const;  // of the class
  // The object as one of this class or a base; none when it is of neither.
  void* As(const TypeInfo& type) const;
  void* As(const ScriptClass& type) const;
  // Puts its value or the method on the stack, nil for a name that there isn't. The owner's handle lies at
  // the bottom.
  void Push(lua_State* lua, std::string_view member) const;
  void Set(lua_State* lua, std::string_view member, const Value& value) const;
  // Adds a handler to an event, or takes it away.
  void Listen(lua_State* lua, std::string_view event, const Value& handler, bool isOn) const;

 private:
  ScriptClass::Found Declared(std::string_view member) const;

  void* object_ = nullptr;
  const TypeInfo* listed_ = nullptr;
  ScriptClass::Self declared_;
};

// A method of a REFLECT list as a function for scripts.
void PushListedMethod(lua_State* lua, const TypeInfo& type, std::string_view name);
