#pragma once

#include <string>
#include <string_view>

#include "platform/base/Value.h"
#include "platform/lua/LuaValues.h"
#include "platform/lua/ScriptClass.h"

struct lua_State;
struct TypeInfo;

// The members of an object or record that scripts can use by their names: those in its REFLECT list, and for
// the game's classes all others too. A component also has those of its object, such as `SetActive`, and the
// object itself is its `gameObject` or `transform`.
class LuaMembers {
 public:
  explicit LuaMembers(const Value& owner);

  std::string name() const;  // name of the class
  // The object as this class, if it is one or derives from it. Otherwise none.
  void* As(const TypeInfo& type) const;
  void* As(const ScriptClass& type) const;
  // Puts a field's value or a method on the stack, or nil for an unknown name. The owner's handle must be at
  // the bottom.
  void Push(lua_State* lua, std::string_view member) const;
  void Set(std::string_view member, const Value& value) const;
  void Fill(const ValueMap& members) const;  // sets them
  // Adds a callback to an event or removes it.
  void Listen(std::string_view event, const Value& handler, bool isOn) const;

 private:
  ScriptClass::Found Declared(std::string_view member) const;
  // Whether the object of a component has this member.
  bool HasHost(std::string_view member) const;
  LuaMembers Host() const { return LuaMembers(Value(host_)); }

  Tracked* host_ = nullptr;   // the object of a component
  Tracked* scene_ = nullptr;  // the same, or the scene object itself
  void* object_ = nullptr;
  const TypeInfo* listed_ = nullptr;
  ScriptClass::Self declared_;
};

// Puts a method of a REFLECT list on the stack as a function.
void PushListedMethod(lua_State* lua, const TypeInfo& type, std::string_view name);
