#include "engine/XLuaUIController.h"

#include "common/Debug.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(LuaField, name, value)
REFLECT(XLuaUIController, KelEngine::UI::UIController, luaScriptName, luaFields)

Ref<UIBasePanel> XLuaUIController::Comp()
{
  const auto panel = object()->Get<UIBasePanel>();
  return panel ? panel : object()->Add<UIBasePanel>();
}

void XLuaUIController::OnInit()
{
  Comp()->InitPanel();
}

void XLuaUIController::OnOpen(const Args& args)
{
  const auto panel = Comp();
  panel->OnOpen(args);
  if (!panel) return;
  panel->CalcDepth();
  UIBasePanel::OnOpenedForGuide();
}

void XLuaUIController::SetOpenPanelParam(const PanelParamPtr& param)
{
  Comp()->SetOpenPanelParam(param);
}

void XLuaUIController::CallInterface(const std::string& interfaceName, const Args& args)
{
  const auto panel = Comp();
  const Method* method = panel->typeInfo().FindMethod(interfaceName);
  if (!method) return Debug::LogWarning(UIName + " has no " + interfaceName);
  method->call(panel.get(), {args});
}

void XLuaUIController::OnClose()
{
  Comp()->onClose();
}

void XLuaUIController::BeforeClose(const Delegate<void()>& doCloseAction)
{
  const auto panel = object()->Get<UIBasePanel>();
  if (!panel) return doCloseAction();
  panel->BeforeClose(doCloseAction);
}
