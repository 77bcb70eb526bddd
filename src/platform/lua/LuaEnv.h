#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Delegate.h"
#include "platform/base/Reflected.h"
#include "platform/lua/LuaTable.h"

// The interpreter for scripts. Scripts are downloaded, so they can only calculate and use the game: there are
// no files, no processes and no compiled scripts. They also have
//
//   game.DataManager.Instance()                      the game's classes with all members
//   patch("OrderPanel", "SelectOrder", f, overload)  replaces a method by f; nil restores the method
//   builtin(panel, index)                            inside f: calls the original method
//   alive(thing)                                     whether an object still exists
//   listen(button, "onClick", f)                     also calls f, until unlisten(button, "onClick", f)
//   require "Base.Util"                              loads a module with the loaders
class LuaEnv {
 public:
  REFLECTED_RECORD
  // Returns the text of a script, or none. It may change `name`, which is used in error messages.
  using Loader = Delegate<std::optional<std::string>(std::string& name)>;

  LuaEnv();
  LuaEnv(const LuaEnv&) = delete;
  LuaEnv& operator=(const LuaEnv&) = delete;
  ~LuaEnv();  // removes all patches

  LuaTable global();
  LuaTable NewTable();
  void AddLoader(Loader loader) { loaders_.push_back(std::move(loader)); }
  // Runs a script. Its global variables are those of `table`, or the normal ones if `table` is none.
  void Run(std::string_view script, const std::string& name, const LuaTable& table = {});
  // An error that keeps a script from running. None when the script is valid.
  struct Mistake {
    int line = 0;
    std::string problem;
  };
  static std::optional<Mistake> Check(std::string_view script);
  void Tick();  // frees some memory of old script objects; call it regularly

 private:
  static int Require(lua_State* lua);
  static void Load(lua_State* lua, std::string_view script, const std::string& name);

  std::shared_ptr<lua_State> lua_;
  std::vector<Loader> loaders_;
};
