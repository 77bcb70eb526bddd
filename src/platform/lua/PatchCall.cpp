#include "platform/lua/PatchCall.h"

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
    return std::strcmp(member.name, slot.method) == 0 && member.number == slot.overload && member.isMethod();
  };
  while (method.member->name && !isThis(*method.member)) method.member++;
  return method.member->name ? method : ScriptClass::Found();
}

void CallWithOthers(lua_State* lua, const PatchSlot& slot, Args arguments)
{
  auto method = FindMethod(slot);
  if (!method.member)
    throw LuaError("scripts can't call " + std::string(slot.type) + "." + slot.method +
                   " with other arguments than those of the game");
  if (!method.member->isStatic()) {
    method.self.object = LuaMembers(LuaReceiver(lua, "builtin")).As(*method.self.type);
    if (!method.self.object) throw LuaError("'builtin' needs the patched object first");
    arguments.erase(arguments.begin());
  }
  CallDeclared(lua, method, arguments, true);
}

// Lets the next call of a method run its own code instead of the patch.
struct Pass {
  explicit Pass(const PatchSlot& slot) : slot(slot) { slot.PassNext(); }
  ~Pass() { slot.TakeBackPass(); }
  const PatchSlot& slot;
};

// A routine checks for a patch when it begins, so this must be set then.
Routine RunPassed(const PatchSlot& slot, Routine routine)
{
  slot.PassNext();
  co_await routine;
}

int CallBuiltin(lua_State* lua)
{
  PatchCall* call = PatchCall::innermost;
  const bool isCoroutine = lua_pushthread(lua) == 0;
  lua_pop(lua, 1);
  if (!call || isCoroutine)
    throw LuaError("'builtin' is only there while a patch runs, and not in its coroutines");
  if (!call->original) throw LuaError("the constructor has already run");

  Args arguments = ReadArguments(lua, 1);
  const Args& own = call->arguments;
  bool isOwn = arguments.size() == own.size();
  for (size_t i = 0; i < arguments.size(); i++) {
    if (i < own.size() && IsSame(lua, static_cast<int>(i + 1), own[i])) {
      arguments[i] = own[i];  // it may be more exact than what the script has
      continue;
    }
    isOwn = false;
    if (i < own.size() && own[i].kind() == Value::Kind::Json && lua_istable(lua, static_cast<int>(i + 1)))
      arguments[i] = ReadJson(lua, static_cast<int>(i + 1), *own[i].As<const Json*>());
  }
  const Pass pass(call->slot);
  call->error = nullptr;
  try {
    if (!isOwn) {
      CallWithOthers(lua, call->slot, std::move(arguments));
    } else {
      ScriptCall script(ScriptCall::Use::Call, arguments);
      call->ownAnswer = call->original(script);
      call->answerForScript = script.answer;
      PushAnswer(lua, script, lua_isuserdata(lua, 1));
    }
  } catch (const LuaError&) {
    throw;
  } catch (const std::exception& error) {
    call->error = std::current_exception();
    call->problem = error.what();
    throw;
  }
  if (!call->slot.TakeBackPass()) return 1;
  const Value answer = ReadValue(lua, -1);
  if (answer.Is<Routine>()) PushValue(lua, RunPassed(call->slot, answer.As<Routine>()));
  return 1;
}

}  // namespace

void AddBuiltin(lua_State* lua)
{
  lua_register(lua, "builtin", ForLua<CallBuiltin>);
}
