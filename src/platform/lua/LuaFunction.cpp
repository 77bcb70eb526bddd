#include "platform/lua/LuaFunction.h"

#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/ScriptClass.h"

namespace {

// Whether it is a record that the call may destroy. Scripts can keep things, shared records, and objects that
// exist as long as the game.
bool MayEnd(const Value& lent)
{
  const Value actual = ScriptClass::Resolve(lent);
  const auto* record = actual.Get<Value::RecordHandle>();
  if (!record || record->owner) return false;
  const ScriptClass* type = ScriptClass::ByType(record->type);
  return !type || !type->hasLastingObjects();
}

// Records that exist only during the call. Their handles stay on the stack until then. Afterwards they refer
// to copies, or to nothing.
class Loans {
 public:
  Loans(lua_State* lua, const Args& arguments, unsigned lent, unsigned copied)
      : lua_(lua), first_(lua_gettop(lua) + 1)
  {
    for (size_t i = 0; lent >> i; i++) {
      if (!(lent >> i & 1)) continue;
      kept_.push_back(copied >> i & 1 ? CopyRecord(arguments[i]) : Value());
      PushLuaLoan(lua, arguments[i]);
    }
  }
  ~Loans()
  {
    for (size_t i = 0; i < kept_.size(); i++) EndLuaLoan(lua_, first_ + static_cast<int>(i), kept_[i]);
  }
  int first() const { return first_; }

 private:
  lua_State* lua_;
  int first_;
  Args kept_;
};

}  // namespace

Value LuaFunction::CallLending(const Args& arguments, unsigned lent, unsigned copied, const Read& read) const
{
  lua_State* lua = function_.state();
  const LuaStackGuard guard(lua);
  for (size_t i = 0; i < arguments.size(); i++) {
    if (lent >> i & 1 && !MayEnd(arguments[i])) lent &= ~(1U << i);
  }
  const Loans loans(lua, arguments, lent, copied);
  function_.Push(lua);
  if (!lua_checkstack(lua, static_cast<int>(arguments.size()) + 1)) throw LuaError("too many arguments");
  int loan = loans.first();
  for (size_t i = 0; i < arguments.size(); i++) {
    if (lent >> i & 1) {
      lua_pushvalue(lua, loan++);
    } else {
      PushValue(lua, arguments[i]);
    }
  }
  const int below = lua_gettop(lua) - static_cast<int>(arguments.size()) - 1;
  CallLua(lua, static_cast<int>(arguments.size()), LUA_MULTRET);
  return lua_gettop(lua) > below ? read(lua, below + 1) : Value();
}
