/*
 * Passes a window's opening and closing on to its Lua functions first and then to its panel. Awake
 * fills the delegates that the later calls use, and OnDestroy empties them before the script
 * closes. Once the panel has opened, and while it closes, the steps run under Guard, so that one
 * that throws doesn't keep the next from running.
 */
#include "engine/windows/XLuaUIController.h"

#include "core/basics/Debug.h"
#include "engine/windows/JumpCenter.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"

REFLECT(XLuaUIController, KelEngine::UI::UIController, luaScriptName, luaFields, LastOnOpenArgs, Comp)

void XLuaUIController::Awake()
{
  // Without a script the delegates stay empty, and the panel does the work alone.
  if (luaScriptName.empty()) return;
  script_.Open(this);
  script_.Introduce(luaFields);
  script_.Run(luaScriptName);
  const std::pair<const char*, Delegate<void()>*> functions[] = {
      {"Awake", &luaAwake},   {"Start", &luaStart},   {"Update", &luaUpdate},  {"OnDestroy", &luaOnDestroy},
      {"OnInit", &luaOnInit}, {"OnOpen", &luaOnOpen}, {"OnClose", &luaOnClose}};
  for (const auto& [name, function] : functions) *function = script_.Find(name);
  // Introduced before luaAwake runs, so the script's Awake can already use the name.
  script_.Introduce("luaUIController");
  luaAwake();
}

void XLuaUIController::Update()
{
  // A script's Update replaces the base one; it doesn't run in addition.
  if (!luaUpdate) return UIController::Update();
  luaUpdate();
}

void XLuaUIController::OnDestroy()
{
  UIController::OnDestroy();
  luaOnDestroy();
  // The delegates come from the script, so they are dropped before it closes.
  luaAwake = luaStart = luaUpdate = luaOnDestroy = luaOnInit = luaOnOpen = luaOnClose = {};
  luaFields.clear();
  script_.Close();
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
  // The panel's own OnOpen may have destroyed it, hence the second look.
  if (!panel) return;
  // The window is open now. If something throws from here on, it stays open.
  const Object* window = object().get();
  Guard(window, [&] { panel->CalcDepth(); });
  Guard(window, [] { UIBasePanel::OnOpenedForGuide(); });
  if (!panel || JumpCenter::Instance()->itemID <= 0) return;
  // Taken once: an itemID of 7 is located now and becomes -1, so the next window to open stops at
  // the test above.
  const int wanted = std::exchange(JumpCenter::Instance()->itemID, -1);
  Guard(window, [&] { panel->Locating(wanted); });
}

void XLuaUIController::SetOpenPanelParam(const PanelParamPtr& param)
{
  Comp()->SetOpenPanelParam(param);
}

void XLuaUIController::CallInterface(const std::string& interfaceName, const Args& args)
{
  const auto panel = Comp();
  const Args whole = {Value(args)};  // the list of arguments as one argument
  if (const Method* method = panel->typeInfo().FindMethod(interfaceName)) {
    method->call(panel.get(), whole);
    return;
  }
  // A window without a script gets an empty value here and ends in the warning.
  const Value function = script_.scriptEnv ? script_.scriptEnv.Get(interfaceName) : Value();
  if (function.isNone()) return Debug::LogWarning(UIName + " has no " + interfaceName);
  function.Call(whole);
}

void XLuaUIController::OnClose()
{
  const Object* window = object().get();
  Guard(window, luaOnClose);
  const auto panel = Comp();
  // False means that the panel's override threw; the qualified call below then runs the base
  // version directly.
  const bool isClosed = Guard(window, [&] { panel->onClose(); });
  // Removes the mask and unlocks what the window has locked.
  if (!isClosed && panel) panel->UIBasePanel::onClose();
}

void XLuaUIController::BeforeClose(const Delegate<void()>& doCloseAction)
{
  // Get instead of Comp, so that closing doesn't add a panel. With a panel, the close action is
  // handed over to it.
  const auto panel = object()->Get<UIBasePanel>();
  if (!panel) return doCloseAction();
  panel->BeforeClose(doCloseAction);
}
