#include "platform/lua/DeclaredMembers.h"

#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaValues.h"

namespace {

// The function's upvalues are the class, the method, and whether it was read from the class.
int CallMethod(lua_State* lua)
{
  const auto* type = static_cast<const ScriptClass*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const auto* method = static_cast<const ScriptMember*>(lua_touserdata(lua, lua_upvalueindex(2)));
  const bool isOfClass = lua_toboolean(lua, lua_upvalueindex(3)) != 0;
  void* object = nullptr;
  if (!method->isStatic()) {
    const LuaMembers receiver(LuaReceiver(lua, method->name));
    object = receiver.As(*type);
    if (!object) throw LuaError("'" + std::string(method->name) + "' isn't of " + receiver.name());
  }
  // A static method may also be called with an object and a colon.
  const bool hasReceiver = object || (!isOfClass && lua_isuserdata(lua, 1));
  CallDeclared(lua, {{type, object}, method}, ReadArguments(lua, hasReceiver ? 2 : 1), isOfClass);
  return 1;
}

bool IsOverload(const ScriptMember& member, const ScriptMember& of)
{
  return member.kind == of.kind && std::string_view(member.name) == of.name;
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
}

void SetDeclared(const ScriptClass::Found& found, const Value& value, ScriptCall::Use use)
{
  const Args arguments{value};
  ScriptCall call(use, arguments);
  call.self = found.self;
  found.self.type->Run(call, *found.member);
}

void CallDeclared(lua_State* lua, const ScriptClass::Found& method, const Args& arguments, bool isExact)
{
  std::string problem;
  for (const bool dropsSome : {false, true}) {
    for (const ScriptMember* at = method.member; at->name; at++) {
      const bool isFull = static_cast<int>(arguments.size()) > at->parameters;
      if (!IsOverload(*at, *method.member) || isFull != dropsSome) continue;
      ScriptCall call(ScriptCall::Use::Call, arguments, isExact);
      call.self = method.self;
      try {
        method.self.type->Run(call, *at);
        return PushAnswer(lua, call, method.self.object != nullptr);
      } catch (const ScriptCall::Mismatch& mismatch) {
        if (problem.empty()) problem = mismatch.what();
      }
    }
  }
  throw LuaError(std::string(method.self.type->name()) + "." + method.member->name + ": " + problem);
}
