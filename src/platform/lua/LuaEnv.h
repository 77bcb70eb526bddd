#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Delegate.h"
#include "platform/base/Reflected.h"
#include "platform/lua/LuaTable.h"

// The interpreter of scripts. Scripts are downloaded, so only what computes is open to them: no files, no
// processes, no precompiled chunks. Besides the language's own they have
//
//   game.DataManager.Instance()                     the classes, with all that they declare
//   patch("OrderPanel", "SelectOrder", f, overload) f stands in for a method, nil gives the method back
//   builtin(panel, index)                           inside of f: the method itself
//   alive(thing)                                    whether a thing still stands
//   listen(button, "onClick", f)                    f is called too, until unlisten(button, "onClick", f)
//   require "Base.Util"                             through the loaders
class LuaEnv {
 public:
  REFLECTED_RECORD
  // Answers the text of a script, or none; it may rewrite the name, by which errors then call the script.
  using Loader = Delegate<std::optional<std::string>(std::string& name)>;

  LuaEnv();
  LuaEnv(const LuaEnv&) = delete;
  LuaEnv& operator=(const LuaEnv&) = delete;
  ~LuaEnv();  // empties all patch slots

  LuaTable global();
  LuaTable NewTable();
  void AddLoader(Loader loader) { loaders_.push_back(std::move(loader)); }
  // Runs a script whose globals are those of `table`, or of all when it is none.
  void Run(std::string_view script, const std::string& name, const LuaTable& table = {});
  // What keeps a script from running at all; none for one that can.
  struct Mistake {
    int line = 0;
    std::string problem;
  };
  static std::optional<Mistake> Check(std::string_view script);
  void Tick();  // frees a little of what scripts dropped; call it now and then

 private:
  static int Require(lua_State* lua);
  static void Load(lua_State* lua, std::string_view script, const std::string& name);

  std::shared_ptr<lua_State> lua_;
  std::vector<Loader> loaders_;
};
