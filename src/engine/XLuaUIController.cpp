/*
 * Passes the events of a window on to two receivers, the functions of its script and its
 * `UIBasePanel`. `Awake` has to run first, as it fills the delegates that the other methods call;
 * on init, open and close the script's turn comes before the panel's. `OnDestroy` lets go of the
 * script.
 */
#include "engine/XLuaUIController.h"

#include "common/Debug.h"
#include "engine/XLuaFramework.h"
#include "platform/base/Reflection.h"
#include "ui/JumpCenter.h"

REFLECT(XLuaUIController, KelEngine::UI::UIController, luaScriptName, luaFields, LastOnOpenArgs)

void XLuaUIController::Awake()
{
  if (luaScriptName.empty()) return;
  scriptEnv = XLuaFramework::instance->GetNewEnv();
  // The fields are set before the script runs, so its top-level code can read them already.
  for (const auto& field : luaFields) scriptEnv.Set(field.name, field.value);
  XLuaFramework::instance->DoFile(luaScriptName, scriptEnv);
  const std::pair<const char*, Delegate<void()>*> functions[] = {
      {"Awake", &luaAwake},   {"Start", &luaStart},   {"Update", &luaUpdate},  {"OnDestroy", &luaOnDestroy},
      {"OnInit", &luaOnInit}, {"OnOpen", &luaOnOpen}, {"OnClose", &luaOnClose}};
  for (const auto& [name, function] : functions) *function = scriptEnv.Get(name).As<Delegate<void()>>();
  // These three are set after the script has run: its functions see them, its top-level code
  // doesn't.
  scriptEnv.Set("luaUIController", this);
  scriptEnv.Set("gameObject", object());
  scriptEnv.Set("transform", object());
  luaAwake();
}

void XLuaUIController::Update()
{
  if (!luaUpdate) return UIController::Update();
  luaUpdate();
}

void XLuaUIController::OnDestroy()
{
  luaOnDestroy();
  // The delegates hold functions of the script, so they are emptied before its environment is
  // disposed of.
  luaAwake = luaStart = luaUpdate = luaOnDestroy = luaOnInit = luaOnOpen = luaOnClose = {};
  luaFields.clear();
  scriptEnv.Dispose();
}

Ref<UIBasePanel> XLuaUIController::Comp()
{
  const auto panel = object()->Get<UIBasePanel>();
  return panel ? panel : object()->Add<UIBasePanel>();
}

void XLuaUIController::OnInit()
{
  luaOnInit();
  Comp()->InitPanel();
}

void XLuaUIController::OnOpen(const Args& args)
{
  LastOnOpenArgs = args;
  luaOnOpen();
  const auto panel = Comp();
  panel->OnOpen(args);
  // `Comp` gives a panel in every case, so none here means that the window went away during its
  // own `OnOpen`. The guide's listener can have the same effect, hence the second check.
  if (!panel) return;
  panel->CalcDepth();
  UIBasePanel::OnOpenedForGuide();
  if (!panel || JumpCenter::Instance()->itemID <= 0) return;
  // The id is taken out before it is used, so one jump serves one window: 7 is passed on, -1 stays
  // behind, and the next window skips this.
  panel->Locating(std::exchange(JumpCenter::Instance()->itemID, -1));
}

void XLuaUIController::SetOpenPanelParam(const PanelParamPtr& param)
{
  Comp()->SetOpenPanelParam(param);
}

void XLuaUIController::CallInterface(const std::string& interfaceName, const Args& args)
{
  const auto panel = Comp();
  const Args whole = {Value(args)};  // all of them as one argument
  if (const Method* method = panel->typeInfo().FindMethod(interfaceName)) {
    method->call(panel.get(), whole);
    return;
  }
  const Value function = scriptEnv ? scriptEnv.Get(interfaceName) : Value();
  if (function.isNone()) return Debug::LogWarning(UIName + " has no " + interfaceName);
  function.Call(whole);
}

void XLuaUIController::OnClose()
{
  luaOnClose();
  Comp()->onClose();
}

void XLuaUIController::BeforeClose(const Delegate<void()>& doCloseAction)
{
  // Unlike `Comp`, this adds no panel to a window that is about to close.
  const auto panel = object()->Get<UIBasePanel>();
  if (!panel) return doCloseAction();
  panel->BeforeClose(doCloseAction);
}
