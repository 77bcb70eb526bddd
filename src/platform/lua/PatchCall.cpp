#include "platform/lua/PatchCall.h"

#include <algorithm>
#include <cstring>

#include "platform/base/Json.h"
#include "platform/lua/DeclaredMembers.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaMembers.h"
#include "platform/lua/LuaValues.h"

namespace {

// The method of a slot as scripts call it. None if they can't.
ScriptClass::Found FindMethod(const PatchSlot& slot)
{
  const ScriptClass* type = ScriptClass::ByName(slot.type);
  auto method = type ? type->Find(slot.method) : ScriptClass::Found();
  if (method.self.type != type || !method.member) return {};
  const auto isThis = [&](const ScriptMember& member) {
    return std::strcmp(member.name, slot.method) == 0 && member.number == slot.overload;
  };
  while (method.member->name && !isThis(*method.member)) method.member++;
  return method.member->name ? method : ScriptClass::Found();
}

void CallWithOthers(lua_State* lua, const PatchSlot& slot, bool hasSelf, Args arguments)
{
  auto method = FindMethod(slot);
  if (!method.member)
    throw LuaError("scripts can't call " + std::string(slot.type) + "." + slot.method +
                   " later or with other arguments than those of the game");
  const bool isStatic = method.member->isStatic();
  if (!isStatic) {
    method.self.object = LuaMembers(LuaReceiver(lua, "builtin")).As(*method.self.type);
    if (!method.self.object) throw LuaError("'builtin' needs the patched object first");
  } else if (hasSelf && !lua_isnoneornil(lua, 1) && !lua_isuserdata(lua, 1)) {
    throw LuaError("'builtin' needs the same first argument as its patch");
  }
  if ((!isStatic || hasSelf) && !arguments.empty()) arguments.erase(arguments.begin());
  CallDeclared(lua, method, arguments, true);
}

// Lets the next call of a method run what the patch replaces.
struct Pass {
  Pass(const PatchSlot& slot, const LuaFunction* patch) : slot(slot) { slot.PassNext(patch); }
  ~Pass() { slot.TakeBackPass(); }
  const PatchSlot& slot;
};

// A routine checks for a patch when it begins, so this must be set then.
Routine RunPassed(const PatchSlot& slot, const LuaFunction* patch, Routine routine)
{
  slot.PassNext(patch);
  co_await routine;
}

// Counts the method's results, which are above `top`.
int PassResults(lua_State* lua, int top, const PatchSlot& slot, const LuaFunction* patch)
{
  const int results = lua_gettop(lua) - top;
  if (!slot.TakeBackPass()) return results;
  const Value answer = ReadValue(lua, -1);
  if (answer.Is<Routine>()) PushValue(lua, RunPassed(slot, patch, answer.As<Routine>()));
  return results;
}

// A callback of the patch runs after it. The upvalues are those that `BindBuiltin` sets.
int CallLater(lua_State* lua)
{
  const auto& slot = *static_cast<const PatchSlot*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const auto* patch = static_cast<const LuaFunction*>(lua_touserdata(lua, lua_upvalueindex(2)));
  const bool hasSelf = lua_toboolean(lua, lua_upvalueindex(3)) != 0;
  const int top = lua_gettop(lua);
  const Pass pass(slot, patch);
  CallWithOthers(lua, slot, hasSelf, ReadArguments(lua, 1));
  return PassResults(lua, top, slot, patch);
}

// The arguments for the method. What the script leaves out or hasn't changed stays what the game gave, which
// may be more exact than what the script has. A patch may also have more parameters than its method; these
// are nil.
Args Merge(lua_State* lua, const Args& own, bool& isOwn)
{
  Args arguments = own;
  size_t given = static_cast<size_t>(lua_gettop(lua));
  while (given > own.size() && lua_isnil(lua, static_cast<int>(given))) given--;
  arguments.resize(std::max(given, own.size()));
  for (size_t i = 0; i < given; i++) {
    const int place = static_cast<int>(i + 1);
    if (i < own.size() && IsSame(lua, place, own[i])) continue;
    isOwn = false;
    const auto* json = arguments[i].kind() == Value::Kind::Json ? own[i].As<const Json*>() : nullptr;
    arguments[i] =
        json && lua_istable(lua, place) ? Value(ReadJson(lua, place, *json)) : ReadValue(lua, place);
  }
  return arguments;
}

int CallBuiltin(lua_State* lua)
{
  PatchCall* call = PatchCall::innermost;
  const bool isCoroutine = lua_pushthread(lua) == 0;
  lua_pop(lua, 1);
  const void* patch = lua_touserdata(lua, lua_upvalueindex(2));
  if (patch && (!call || isCoroutine || call->patch.function.get() != patch)) return CallLater(lua);
  if (!call || isCoroutine) throw LuaError("'builtin' is only there in patches");
  if (!call->original) throw LuaError("the constructor has already run");

  bool isOwn = true;
  const Args arguments = Merge(lua, call->arguments, isOwn);
  const int top = lua_gettop(lua);
  const Pass pass(call->slot, call->patch.function.get());
  call->error = nullptr;
  try {
    if (!isOwn) {
      CallWithOthers(lua, call->slot, call->patch.hasSelf, arguments);
    } else {
      ScriptCall script(ScriptCall::Use::Call, arguments);
      call->ownAnswer = call->original(script);
      call->answerForScript = script.answer;
      if (script.hasAnswer || script.outputs.empty()) PushAnswer(lua, script, lua_isuserdata(lua, 1));
      for (const auto& [place, output] : script.outputs) PushValue(lua, output());
    }
  } catch (const LuaError&) {
    throw;
  } catch (const std::exception& error) {
    call->error = std::current_exception();
    call->problem = error.what();
    throw;
  }
  return PassResults(lua, top, call->slot, call->patch.function.get());
}

// The number of the function's upvalue that holds its global names, or 0.
int FindGlobals(lua_State* lua, int function)
{
  for (int i = 1;; i++) {
    const char* name = lua_getupvalue(lua, function, i);
    if (!name) return 0;
    lua_pop(lua, 1);
    if (std::strcmp(name, "_ENV") == 0) return i;
  }
}

}  // namespace

const ScriptMember* FindStatic(const PatchSlot& slot)
{
  const ScriptMember* method = FindMethod(slot).member;
  return method && method->isStatic() && std::strcmp(slot.method, "new") != 0 ? method : nullptr;
}

void AddBuiltin(lua_State* lua)
{
  lua_register(lua, "builtin", ForLua<CallBuiltin>);
}

void CopyFunction(lua_State* lua, int place)
{
  const LuaStackGuard guard(lua);
  std::string code;
  const lua_Writer write = [](lua_State*, const void* part, size_t size, void* to) {
    static_cast<std::string*>(to)->append(static_cast<const char*>(part), size);
    return 0;
  };
  lua_pushvalue(lua, place);
  if (lua_dump(lua, write, &code, 0) != 0) return;  // a function of C++
  if (luaL_loadbufferx(lua, code.data(), code.size(), "patch", "b") != LUA_OK) return;
  const int copy = lua_gettop(lua);
  for (int i = 1; lua_getupvalue(lua, place, i); i++) {
    lua_pop(lua, 1);
    lua_upvaluejoin(lua, copy, i, place, i);
  }
  lua_replace(lua, place);
}

void BindBuiltin(lua_State* lua, const PatchSlot& slot, const PatchSlot::Patch& patch)
{
  const LuaStackGuard guard(lua);
  const int function = lua_gettop(lua);
  const int globals = FindGlobals(lua, function);
  if (globals == 0) return;
  // A table with only this name. All others are found and set in the script's own globals.
  luaL_loadstring(lua, "return function() return _ENV end");
  lua_call(lua, 0, 1);
  lua_newtable(lua);
  lua_pushlightuserdata(lua, const_cast<PatchSlot*>(&slot));
  lua_pushlightuserdata(lua, const_cast<LuaFunction*>(patch.function.get()));
  lua_pushboolean(lua, patch.hasSelf);
  lua_pushcclosure(lua, ForLua<CallBuiltin>, 3);
  lua_setfield(lua, -2, "builtin");
  lua_newtable(lua);
  lua_getupvalue(lua, function, globals);
  lua_pushvalue(lua, -1);
  lua_setfield(lua, -3, "__index");
  lua_setfield(lua, -2, "__newindex");
  lua_setmetatable(lua, -2);
  lua_setupvalue(lua, function + 1, 1);
  lua_upvaluejoin(lua, function, globals, function + 1, 1);
}
