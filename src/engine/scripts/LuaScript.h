#pragma once

#include <string>
#include <vector>

#include "engine/scripts/LuaField.h"
#include "platform/lua/LuaTable.h"

// The script of a component. It has global variables of its own. When one of its functions fails, this is
// logged, and the component goes on.
class LuaScript {
 public:
  void Open(Component* driven);  // with only the global variables that all scripts see
  // The component by this name, and its object as `gameObject` and `transform`.
  void Introduce(const std::string& name);
  void Introduce(const std::vector<LuaField>& fields);
  void Run(const std::string& name);                         // throws when the script has an error
  Delegate<void()> Find(const std::string& function) const;  // none when the script has no such function
  void Close() { scriptEnv.Dispose(); }

  LuaTable scriptEnv;

 private:
  Component* driven_ = nullptr;
};
