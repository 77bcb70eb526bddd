#include "platform/lua/DeclaredMembers.h"

#include "platform/lua/CallableFields.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaClasses.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaTable.h"
#include "platform/lua/LuaValues.h"

namespace {

bool IsOverload(const ScriptMember& member, const ScriptMember& of)
{
  return member.isField() == of.isField() && std::string_view(member.name) == of.name;
}

// Whether an overload needs no object. `method` is the first one.
bool HasStatic(const ScriptMember& method)
{
  const ScriptMember* at = &method;
  while (at->name && !(at->isStatic() && IsOverload(*at, method))) at++;
  return at->name != nullptr;
}

// The function's upvalues are the class, the method, and whether it was read from the class.
int CallMethod(lua_State* lua)
{
  const auto* type = static_cast<const ScriptClass*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const auto* method = static_cast<const ScriptMember*>(lua_touserdata(lua, lua_upvalueindex(2)));
  bool isOfClass = lua_toboolean(lua, lua_upvalueindex(3)) != 0;
  if (isOfClass && IsLuaClass(lua, 1)) lua_remove(lua, 1);  // it was called with a colon
  const auto readObject = [&] { return LuaMembers(ReadLuaHandle(lua, 1)).As(*type); };
  void* object = isOfClass && method->isStatic() ? nullptr : readObject();
  if (!object && !method->isStatic()) {
    // The class stands for its only object, unless the script has given another one that is gone.
    const bool isGone = lua_isuserdata(lua, 1) && ReadLuaHandle(lua, 1).isNone();
    const Value only = isOfClass && !isGone ? type->OnlyObject() : Value();
    if (!only.isNone()) {
      PushValue(lua, only);
      lua_insert(lua, 1);
      object = readObject();
      isOfClass = false;
    } else if (!isOfClass || !HasStatic(*method)) {
      throw LuaError("'" + std::string(method->name) + "' isn't of " +
                     LuaMembers(LuaReceiver(lua, method->name)).name());
    }
  }
  // A static method may also be called with an object and a colon.
  const bool hasReceiver = object || (!isOfClass && lua_isuserdata(lua, 1));
  const Args arguments = ReadArguments(lua, hasReceiver ? 2 : 1);
  const int top = lua_gettop(lua);
  CallDeclared(lua, {{type, object}, method}, arguments, isOfClass);
  return lua_gettop(lua) - top;
}

// Calls the first overload of the class that accepts the arguments, and puts the result on the stack. With
// `dropsSome` it has fewer parameters than there are arguments. False when none accepts them.
bool CallOverload(lua_State* lua, const ScriptClass::Found& method, const Args& arguments, bool isExact,
                  bool dropsSome, std::string& problem)
{
  for (const ScriptMember* at = method.member; at->name; at++) {
    const bool isFull = static_cast<int>(arguments.size()) > at->parameters;
    if (!IsOverload(*at, *method.member) || isFull != dropsSome) continue;
    if (!at->isStatic() && !method.self.object) continue;
    ScriptCall call(ScriptCall::Use::Call, arguments, isExact);
    call.self = method.self;
    try {
      method.self.type->Run(call, *at);
      if (call.hasAnswer || call.outputs.empty()) PushAnswer(lua, call, !at->isStatic());
      for (const auto& [parameter, output] : call.outputs) PushValue(lua, output());
      return true;
    } catch (const ScriptCall::Mismatch& mismatch) {
      if (problem.empty()) problem = mismatch.what();
    }
  }
  return false;
}

}  // namespace

void PushAnswer(lua_State* lua, const ScriptCall& call, bool hasObject)
{
  const Value answer = ScriptClass::Resolve(call.answer);  // things have handles that notice their end
  const auto* record = hasObject ? answer.Get<Value::RecordHandle>() : nullptr;
  // An object of the game to which this object only points counts as a part of it, too. A row of a table
  // doesn't, because it exists as long as the game.
  const bool isPart =
      record && (call.liesInside || (!record->owner && ScriptClass::ByType(record->type) != nullptr));
  if (!isPart) return PushValue(lua, answer);
  // The first part of an object has the same address, but another type.
  const Value object = ReadLuaHandle(lua, 1);
  const auto* whole = object.Get<Value::RecordHandle>();
  if (whole && whole->As(record->type) == record->record) return lua_pushvalue(lua, 1);
  PushLuaPart(lua, answer);
}

void PushDeclared(lua_State* lua, const ScriptClass::Found& found, bool isOfClass)
{
  const ScriptMember& member = *found.member;
  if (member.kind == ScriptMember::Kind::Number) return lua_pushinteger(lua, member.number);
  if (member.isMethod()) {
    lua_pushlightuserdata(lua, const_cast<ScriptClass*>(found.self.type));
    lua_pushlightuserdata(lua, const_cast<ScriptMember*>(&member));
    lua_pushboolean(lua, isOfClass);
    return lua_pushcclosure(lua, ForLua<CallMethod>, 3);
  }
  const Args none;
  ScriptCall call(ScriptCall::Use::Read, none);
  call.self = found.self;
  found.self.type->Run(call, member);
  PushAnswer(lua, call, found.self.object != nullptr);
  if (lua_istable(lua, -1) && !call.answer.Is<std::shared_ptr<LuaTable>>()) MakeCallable(lua);
}

bool SetDeclared(const ScriptClass::Self& self, std::string_view member, const Value& value,
                 ScriptCall::Use use)
{
  const auto found = self.type->Find(member, self.object);
  if (!found.member || !found.member->isField() || (!self.object && !found.member->isStatic())) return false;
  const Args arguments{value};
  ScriptCall call(use, arguments);
  call.self = found.self;
  found.self.type->Run(call, *found.member);
  return true;
}

void CallDeclared(lua_State* lua, const ScriptClass::Found& method, const Args& arguments, bool isExact)
{
  std::string problem;
  const std::string_view name = method.member->name;
  for (const bool dropsSome : {false, true}) {
    for (auto found = method; found.member; found = found.self.type->FindInBases(name, found.self.object)) {
      if (CallOverload(lua, found, arguments, isExact, dropsSome, problem)) return;
      if (name == "new") break;  // constructors aren't inherited
    }
  }
  throw LuaError(std::string(method.self.type->name()) + "." + method.member->name + ": " + problem);
}
