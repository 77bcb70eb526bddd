#include "platform/lua/LuaFunction.h"

#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaHandles.h"

namespace {

// Handles that are valid only during the call. They stay on the stack until then.
class Loans {
 public:
  Loans(lua_State* lua, const Args& arguments, unsigned lent) : lua_(lua), first_(lua_gettop(lua) + 1)
  {
    for (size_t i = 0; lent >> i; i++) {
      if (lent >> i & 1) NewLuaHandle(lua, arguments[i]);
    }
    last_ = lua_gettop(lua);
  }
  ~Loans()
  {
    for (int i = first_; i <= last_; i++) EndLuaHandle(lua_, i);
  }
  int first() const { return first_; }

 private:
  lua_State* lua_;
  int first_, last_;
};

}  // namespace

Value LuaFunction::CallLending(const Args& arguments, unsigned lent, const Read& read) const
{
  lua_State* lua = function_.state();
  const LuaStackGuard guard(lua);
  for (size_t i = 0; i < arguments.size(); i++) {
    const auto* record = arguments[i].Get<Value::RecordHandle>();
    // An optional record that isn't there, or one that the script may keep.
    if (arguments[i].isNone() || (record && record->owner)) lent &= ~(1U << i);
  }
  const Loans loans(lua, arguments, lent);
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
