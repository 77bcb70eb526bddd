#pragma once

#include <string>
#include <vector>

#include "engine/scripts/LuaScript.h"
#include "engine/windows/UIBasePanel.h"
#include "engine/windows/UIController.h"

// The controller of the game's windows. It calls the window's script, if there is one, and then its panel.
// The script may have the functions Awake, Start, Update, OnDestroy, OnInit, OnOpen and OnClose. It finds the
// window as `luaUIController`, `gameObject` and `transform`.
class XLuaUIController : public KelEngine::UI::UIController {
  REFLECTED
 public:
  std::string luaScriptName;
  std::vector<LuaField> luaFields;
  Args LastOnOpenArgs;  // scripts read them here, as their functions take no arguments

  Ref<UIBasePanel> Comp();  // added if the window has none
  void ReloadLua() {}       // does nothing: a window keeps its first script
  // Only for scripts: the global variables of the window's script.
  LuaTable scriptEnv() const { return script_.scriptEnv; }

  void OnInit() override;
  void OnOpen(const Args& args) override;
  void SetOpenPanelParam(const PanelParamPtr& param) override;
  // Calls the panel's method of that name. If the panel has none, it calls the script's function.
  void CallInterface(const std::string& interfaceName, const Args& args) override;
  void OnClose() override;
  void BeforeClose(const Delegate<void()>& doCloseAction) override;

 protected:
  void Awake() override;
  void Start() override { luaStart(); }
  void Update() override;
  void OnDestroy() override;

 private:
  Delegate<void()> luaAwake, luaStart, luaUpdate, luaOnDestroy, luaOnInit, luaOnOpen, luaOnClose;
  LuaScript script_;
};
