#pragma once

#include <string>
#include <vector>

#include "engine/UIBasePanel.h"
#include "engine/UIController.h"

// An object handed to a script under a name.
struct LuaField {
  REFLECTED_RECORD
  std::string name;
  Ref<Object> value;
};

// The controller of the game's windows: passes on what happens to the window's panel.
class XLuaUIController : public KelEngine::UI::UIController {
  REFLECTED
 public:
  std::string luaScriptName;
  std::vector<LuaField> luaFields;

  Ref<UIBasePanel> Comp();  // added when the window has none

  void OnInit() override;
  void OnOpen(const Args& args) override;
  void SetOpenPanelParam(const PanelParamPtr& param) override;
  void CallInterface(const std::string& interfaceName, const Args& args) override;
  void OnClose() override;
  void BeforeClose(const Delegate<void()>& doCloseAction) override;
};
