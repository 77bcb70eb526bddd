/*
 * Owns a Lua interpreter with a limited set of libraries, runs scripts in it, and puts script
 * functions into the patch slots of C++ methods. The constructor prepares everything that scripts
 * find as globals. After that, Run and Require both compile text with Load and start it with
 * CallLua, so a mistake in a script arrives as a LuaError. Check compiles in a separate
 * interpreter and leaves this one alone.
 */
#include "platform/lua/LuaEnv.h"

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/lua/CallableFields.h"
#include "platform/lua/LuaCalls.h"
#include "platform/lua/LuaClasses.h"
#include "platform/lua/LuaFunction.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaValues.h"
#include "platform/lua/PatchCall.h"
#include "platform/lua/PatchSlot.h"
#include "platform/lua/ScriptClass.h"
#include "platform/lua/UnwrittenConstructors.h"

REFLECT_RECORD(LuaEnv, global, NewTable, Tick)

namespace {

constexpr const char* loadedModules = "loaded modules";

int Print(lua_State* lua)
{
  std::string text;
  for (int i = 1; i <= lua_gettop(lua); i++) {
    text += (i > 1 ? "\t" : "") + std::string(luaL_tolstring(lua, i, nullptr));
    lua_pop(lua, 1);
  }
  Log::Write(Log::Level::Info, text);
  return 0;
}

// Like the original `load`, but accepts only text and no compiled scripts.
int LoadText(lua_State* lua)
{
  // Missing arguments become nil, but only up to the mode. A fourth one, the environment, isn't
  // added, because `load` takes even a nil there as given.
  if (lua_gettop(lua) < 3) lua_settop(lua, 3);
  lua_pushstring(lua, "t");
  lua_replace(lua, 3);
  lua_pushvalue(lua, lua_upvalueindex(1));
  lua_insert(lua, 1);
  lua_call(lua, lua_gettop(lua) - 1, LUA_MULTRET);
  return lua_gettop(lua);
}

// Scripts name an inherited method like one of the class itself. If it has an object, this class becomes the
// `heir`, so that the patch isn't for the others that inherit the method.
PatchSlot* FindInherited(const std::string& type, const std::string& method, int overload,
                         const ScriptClass*& heir)
{
  const ScriptClass* named = ScriptClass::ByName(type);
  const auto found = named ? named->Find(method) : ScriptClass::Found();
  if (!found.member || method == "new") return nullptr;
  PatchSlot* slot = PatchSlot::Find(found.self.type->name(), method, overload);
  if (slot && !FindStatic(*slot) && found.self.type != named) heir = named;
  return slot;
}

// Whether the patch on top of the stack wants an object, though the method is static.
bool HasSelf(lua_State* lua, const ScriptMember& method)
{
  // With a null record this reads the name of the first parameter from the function on top, and
  // leaves the stack as it is.
  const char* first = lua_getlocal(lua, nullptr, 1);
  // The only object can't be asked for while it is being asked for.
  if (!first || std::string_view(method.name) == "Instance") return false;
  lua_Debug patch;
  // `lua_getinfo` takes the function off the stack, so it gets a copy.
  lua_pushvalue(lua, -1);
  lua_getinfo(lua, ">u", &patch);
  // For a method with one parameter, `function(self, x)` and `function(a, b)` want the object, but
  // `function(x)` doesn't.
  return std::string_view(first) == "self" || patch.nparams > method.parameters;
}

int Patch(lua_State* lua)
{
  const std::string type = ReadValue(lua, 1).As<std::string>();
  const std::string method = ReadValue(lua, 2).As<std::string>();
  const int overload = ReadValue(lua, 4).As<int>();
  PatchSlot* slot = PatchSlot::Find(type, method, overload);
  PatchSlot::Patch patch;
  if (!slot) slot = FindInherited(type, method, overload, patch.heir);
  if (!slot && method == "new" && overload == 0) slot = UnwrittenConstructors::Watch(type);
  if (!slot)
    throw LuaError("no method " + type + "." + method + " " + std::to_string(overload) + " can be patched");
  if (lua_isfunction(lua, 3)) {
    CopyFunction(lua, 3);
    // HasSelf looks at the function on top, and the LuaFunction is made from there. Afterwards
    // `lua_settop` leaves just the first three arguments, whatever else is on the stack.
    lua_pushvalue(lua, 3);
    const ScriptMember* method = FindStatic(*slot);
    patch.isStatic = method != nullptr;
    patch.hasSelf = method && HasSelf(lua, *method);
    patch.function = std::make_shared<LuaFunction>(lua);
    lua_settop(lua, 3);
    BindBuiltin(lua, *slot, patch);
  } else if (!lua_isnil(lua, 3)) {
    throw LuaError("a patch is a function or nil");
  }
  // For nil the patch has no function, and it takes the place of an earlier one.
  slot->Fill(std::move(patch));
  return 0;
}

// Of the system's library, scripts only get the time.
void OpenTime(lua_State* lua)
{
  // This table gets four functions and the full library is popped, so the global has no
  // `os.execute` or `os.remove`, for example.
  lua_newtable(lua);
  lua_pushcfunction(lua, luaopen_os);
  lua_call(lua, 0, 1);
  for (const char* open : {"clock", "date", "difftime", "time"}) {
    lua_getfield(lua, -1, open);
    lua_setfield(lua, -3, open);
  }
  lua_pop(lua, 1);
  lua_setglobal(lua, LUA_OSLIBNAME);
}

void OpenLibraries(lua_State* lua)
{
  // `io`, `package` and `debug` aren't opened; the constructor adds its own `require`.
  const luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},       {LUA_STRLIBNAME, luaopen_string},
                                {LUA_TABLIBNAME, luaopen_table}, {LUA_MATHLIBNAME, luaopen_math},
                                {LUA_UTF8LIBNAME, luaopen_utf8}, {LUA_COLIBNAME, luaopen_coroutine}};
  for (const auto& library : libraries) {
    luaL_requiref(lua, library.name, library.func, 1);
    lua_pop(lua, 1);
  }
  OpenTime(lua);
  for (const char* readsFiles : {"dofile", "loadfile"}) {
    lua_pushnil(lua);
    lua_setglobal(lua, readsFiles);
  }
  lua_getglobal(lua, "load");
  lua_pushcclosure(lua, LoadText, 1);
  lua_setglobal(lua, "load");
  lua_register(lua, "print", Print);
  lua_register(lua, "patch", ForLua<Patch>);
}

}  // namespace

LuaEnv::LuaEnv() : lua_(luaL_newstate(), lua_close)
{
  // The extra space of the state gets the address of `lua_`, which LuaOwner reads, and new
  // coroutines get a copy of it. Therefore this object must stay at its address.
  lua_State* lua = lua_.get();
  *static_cast<std::shared_ptr<lua_State>**>(lua_getextraspace(lua)) = &lua_;
  OpenLibraries(lua);
  AddCallableFields(lua);
  AddLuaHandles(lua);
  AddLuaClasses(lua);
  AddBuiltin(lua);
  lua_newtable(lua);
  lua_setfield(lua, LUA_REGISTRYINDEX, loadedModules);
  lua_pushlightuserdata(lua, this);
  lua_pushcclosure(lua, ForLua<Require>, 1);
  lua_setglobal(lua, "require");
}

LuaEnv::~LuaEnv()
{
  // The patches hold functions of this interpreter, so they must go before `lua_` is destroyed.
  PatchSlot::EmptyAll();
}

LuaTable LuaEnv::global()
{
  lua_pushglobaltable(lua_.get());
  return LuaTable(lua_.get());
}

LuaTable LuaEnv::NewTable()
{
  lua_newtable(lua_.get());
  return LuaTable(lua_.get());
}

void LuaEnv::Run(std::string_view script, const std::string& name, const LuaTable& table)
{
  lua_State* lua = lua_.get();
  const LuaStackGuard guard(lua);
  Load(lua, script, name);
  if (table) {
    // The first upvalue of a loaded script is its environment. Without a table it stays the
    // interpreter's global one.
    table.ref().Push(lua);
    lua_setupvalue(lua, -2, 1);  // the table with its global variables
  }
  CallLua(lua, 0, 0);
}

void LuaEnv::Tick()
{
  lua_gc(lua_.get(), LUA_GCSTEP, 0);
}

std::optional<LuaEnv::Mistake> LuaEnv::Check(std::string_view script)
{
  const std::unique_ptr<lua_State, void (*)(lua_State*)> lua(luaL_newstate(), lua_close);
  // This only compiles and runs nothing, so the state needs no libraries. The empty chunk name
  // lets a message begin with the line.
  if (luaL_loadbufferx(lua.get(), script.data(), script.size(), "@", "t") == LUA_OK) return std::nullopt;
  const std::string problem = lua_tostring(lua.get(), -1);  // for example ":3: unexpected symbol"
  const size_t end = problem.find(": ");
  if (!problem.starts_with(':') || end == problem.npos) return Mistake{0, problem};
  return Mistake{std::atoi(problem.c_str() + 1), problem.substr(end + 2)};
}

void LuaEnv::Load(lua_State* lua, std::string_view script, const std::string& name)
{
  // The @ marks the name as that of a file, so messages show it unchanged, and "t" refuses
  // compiled scripts.
  if (luaL_loadbufferx(lua, script.data(), script.size(), ("@" + name).c_str(), "t") == LUA_OK) return;
  const LuaError error(lua_tostring(lua, -1));
  lua_pop(lua, 1);
  throw error;
}

// A module runs only once. Everybody who requires it gets its result, or true if it has none.
int LuaEnv::Require(lua_State* lua)
{
  const auto* env = static_cast<const LuaEnv*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const std::string module = ReadValue(lua, 1).As<std::string>();
  lua_getfield(lua, LUA_REGISTRYINDEX, loadedModules);
  if (lua_getfield(lua, -1, module.c_str()) != LUA_TNIL) return 1;
  lua_pop(lua, 1);
  for (const Loader& loader : env->loaders_) {
    std::string name = module;
    const std::optional<std::string> script = loader(name);
    if (!script) continue;
    Load(lua, *script, name);
    // If the script fails, nothing is stored, so the next `require` runs it again.
    CallLua(lua, 0, 1);
    if (lua_isnil(lua, -1)) {
      lua_pop(lua, 1);
      lua_pushboolean(lua, 1);
    }
    lua_pushvalue(lua, -1);
    lua_setfield(lua, -3, module.c_str());
    return 1;
  }
  throw LuaError("there is no module '" + module + "'");
}
