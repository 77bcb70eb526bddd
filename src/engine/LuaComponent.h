#pragma once

#include <string>
#include <vector>

#include "engine/LuaScript.h"
#include "platform/scene/Component.h"

// A script as the behaviour of a scene object: its functions Awake, Start, Update and OnDestroy are called as
// those of a component. It finds itself as `luaComponent`, `gameObject` and `transform`.
class LuaComponent : public Component {
  REFLECTED
 public:
  std::string luaScriptName;  // by default that of the object
  std::vector<LuaField> luaFields;

 protected:
  void Awake() override;
  void Start() override { luaStart(); }
  void Update() override;
  void OnDestroy() override;

 private:
  Delegate<void()> luaStart, luaUpdate, luaOnDestroy;
  LuaScript script;
};
