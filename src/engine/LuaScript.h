#pragma once

#include <string>
#include <vector>

#include "engine/LuaField.h"
#include "platform/lua/LuaTable.h"

// The script that drives a component, with globals of its own. What goes wrong in one of its functions is
// logged, and the component goes on without it.
class LuaScript {
 public:
  void Open(Component* driven);             // with nothing but the globals of all
  void Introduce(const std::string& name);  // the component, and its object as `gameObject` and `transform`
  void Introduce(const std::vector<LuaField>& fields);
  void Run(const std::string& name);                         // an error in this is thrown
  Delegate<void()> Find(const std::string& function) const;  // none when the script doesn't have it
  void Close() { scriptEnv.Dispose(); }

  LuaTable scriptEnv;

 private:
  Component* driven_ = nullptr;
};
