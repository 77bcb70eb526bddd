#pragma once

#include <string>
#include <vector>

#include "engine/scripts/LuaScript.h"
#include "platform/scene/Component.h"

// Runs a script as a component of an object. The script's functions Awake, Start, Update and OnDestroy are
// called like those of a component. The script finds the component as `luaComponent`, and its object as
// `gameObject` and `transform`.
class LuaComponent : public Component {
  REFLECTED
 public:
  std::string luaScriptName;  // the object's name if a layout sets none
  std::vector<LuaField> luaFields;

  // Only for scripts: the global variables of this component's script.
  LuaTable scriptEnv() const { return script_.scriptEnv; }

 protected:
  void Awake() override;
  void Start() override { luaStart(); }
  void Update() override;
  void OnDestroy() override;

 private:
  Delegate<void()> luaStart, luaUpdate, luaOnDestroy;
  LuaScript script_;
};
