#pragma once

#include <string>
#include <vector>

#include "engine/LuaScript.h"
#include "engine/UIBasePanel.h"
#include "engine/UIController.h"

// The controller of the game's windows: passes on what happens to the window's panel, and before that to its
// script when it names one. Of the functions Awake, Start, Update, OnDestroy, OnInit, OnOpen and OnClose the
// script has those that it needs; it finds the window as `luaUIController`, `gameObject` and `transform`.
class XLuaUIController : public KelEngine::UI::UIController {
  REFLECTED
 public:
  std::string luaScriptName;
  std::vector<LuaField> luaFields;
  Args LastOnOpenArgs;  // for the script, whose functions take none

  Ref<UIBasePanel> Comp();  // added when the window has none
  void ReloadLua() {}       // a window keeps the script that it was made with

  void OnInit() override;
  void OnOpen(const Args& args) override;
  void SetOpenPanelParam(const PanelParamPtr& param) override;
  // Of a method that the panel doesn't have, the script's function of that name is called.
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
  LuaScript script;
};
