/*
 * Loads, shows, hides and destroys windows, with one shared `CUILoadState` for each name in
 * `UIWindows`. The first opening goes through `LoadWindow`, `LoadUIAssetBundle` and `InitWindow`
 * to `OnOpen` and `Show`; later ones begin at `OnOpen`. A close goes through `CloseWindowManager`
 * to `Hide`. Opening or closing a window that still loads only changes what happens when the load
 * ends. The methods of a window are called through `TryCall`, so an exception there doesn't stop
 * the module. `Init` must run before the first load, as it makes the bridge.
 */
#include "engine/windows/UIModule.h"

#include <vector>

#include "core/basics/Debug.h"
#include "core/time/Defer.h"
#include "engine/loaders/AppEngine.h"
#include "engine/loaders/KResourceModule.h"
#include "engine/tools/NGUIUtiliy.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UGUIBridge.h"
#include "engine/windows/UGUISLuaBridge.h"
#include "engine/windows/UIManager.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"

// `CloseWindow` is overloaded, so the one to be called by name is picked by its signature.
REFLECT_RECORD(KelEngine::UI::UIModule, Instance, GetWindow, CallInterface,
               (CloseWindow, OVERLOAD(CloseWindow, void, const std::string&)))

namespace KelEngine::UI {

Event<UIController*> UIModule::OnInitEvent, UIModule::OnOpenEvent, UIModule::OnCloseEvent;

namespace {

// The lists of a window have panels of their own. They keep their distance from the window's panel as the
// layout sets it.
void SetDepth(const Object& window, int depth)
{
  const auto panel = window.Get<Panel>();
  // With the window's panel at 10 and a list at 12, a `depth` of 50 raises both by 40, to 50 and
  // 52. Without a panel on the window there is nothing to measure from, and all depths stay.
  const int higher = panel ? depth - panel->depth : 0;
  if (higher == 0) return;
  for (const auto& each : window.GetInChildren<Panel>()) each->depth += higher;
}

// Calls a method of the window. When it throws, this is logged with the window's name, and the caller goes
// on.
template <class... P, class... A>
bool TryCall(UIController& window, void (UIController::*part)(P...), const A&... arguments)
{
  return Guard(window.object().get(), [&] { (window.*part)(arguments...); });
}

// Without these windows the player would have nothing else. So they stay open also when they throw, and take
// taps at once.
bool isNeeded(const std::string& name)
{
  return name == WindowName::GameMainUI || name == WindowName::SLoginPanel();
}

// Whether the player has just tapped what opens this window, so that they can know what they tap there at
// once. If it comes by itself or late, a tap in its first moment was meant for something else.
bool IsAnswer(const std::string& window)
{
  constexpr double longest = 0.25;
  // The length of the last frame is taken off, so that a slow frame doesn't make a fresh tap look
  // old. A tap at 10.0 and a window at 10.4 after a frame of 0.3 give 0.1, which is below the
  // limit.
  return !PopupProxy::Instance()->IsWaitingOrShown(window) &&
         Clock::realTime - Clock::delta - Input::lastTouch < longest;
}

}  // namespace

UIModule* UIModule::Instance()
{
  static UIModule module;
  return &module;
}

Routine UIModule::Init()
{
  if (AppEngine::GetConfig("KelEngine.UI", "UIModuleBridge") == "KelFramework.UGUISLuaBridge") {
    UiBridge = std::make_unique<KelFramework::UGUISLuaBridge>();
  } else {
    UiBridge = std::make_unique<UGUIBridge>();
  }
  UiBridge->InitBridge();
  parent = NGUIUtiliy::GetUIRoot();
  co_return;
}

void UIModule::Clear()
{
  DestroyAllWindows();
  // `DestroyAllWindows` leaves entries that have no controller yet, so they are dropped here.
  UIWindows.clear();
  LoadingUICount = 0;
  lastWindowsName.clear();
}

UIModule::LoadStatePtr UIModule::GetLoadState(const std::string& name)
{
  const auto state = _GetUIState(name);
  return state ? state : LoadWindow(name, false, {});
}

UIModule::LoadStatePtr UIModule::OpenWindow(const std::string& name, const Args& args)
{
  const auto state = _GetUIState(name);
  if (!state) return LoadWindow(name, true, args);
  OnOpen(state, args);
  return state;
}

UIModule::LoadStatePtr UIModule::LoadWindow(const std::string& name, bool openWhenFinish, const Args& args)
{
  const auto state = std::make_shared<CUILoadState>(name, name);
  // `Hide` keeps such a window for the next opening. It destroys those without this flag.
  state->IsStaticUI = true;
  state->OpenArgs = args;
  state->OpenWhenFinish = openWhenFinish;
  // Do this first: when the template is loaded already, the window opens within the next call.
  UIWindows[name] = state;
  KResourceModule::Instance()->StartRoutine(LoadUIAssetBundle(state, {}));
  return state;
}

Routine UIModule::LoadUIAssetBundle(LoadStatePtr state, Delegate<void()> callback)
{
  // During a reload the state still holds the loader of the last load. The field is emptied before
  // `Release` runs, so the loader can't be released twice.
  if (state->UIResourceLoader) std::exchange(state->UIResourceLoader, nullptr)->Release(true);
  LoadingUICount++;
  auto request = Kel::UIManager::Instance()->GetUIPanel(*state);
  if (!request || !request->Asset || !request->Asset->root) {
    request = std::make_shared<UILoadRequest>();
    const Routine load = UiBridge->LoadUIAsset(state, request);
    co_await load;
  }
  // Counted down before the result is checked, so that a failed load doesn't count as running for
  // ever.
  LoadingUICount--;
  if (!request->Asset || !request->Asset->root) {
    GiveUp(state);
    co_return;
  }

  // The components of the copy start during `Clone`, before `OnOpen` is called.
  const Ref<Object> made = request->Asset->root->Clone(parent);
  if (parent) made->SetLayer(parent->layer());
  // Stays off until `Show`. `OnOpen` would take an active window for one that is already open and
  // call its `OnClose` first.
  made->SetActive(false);
  made->name = state->TemplateName;
  const auto controller = UiBridge->CreateUIController(made, state->TemplateName);
  // In a reload the old window goes only now, when its successor exists. If the load fails, the
  // player keeps the old one.
  if (state->UIWindow) state->UIWindow->object()->Destroy();
  state->UIWindow = controller;
  controller->UITemplateName = controller->UIName = state->TemplateName;
  UiBridge->UIObjectFilter(controller, made);
  // This must come before `InitWindow`, because `OnOpen` only stores the request while the flag is
  // set.
  state->IsLoading = false;
  InitWindow(state, state->OpenWhenFinish, state->OpenArgs);
  callback();
}

// When a window can't be made, go on with the pop-ups that wait behind it, and let the window be opened again
// later.
void UIModule::GiveUp(const LoadStatePtr& state)
{
  Debug::LogError("the window " + state->TemplateName + " can't be made");
  state->IsLoading = false;
  if (state->UIResourceLoader) std::exchange(state->UIResourceLoader, nullptr)->Release(true);
  if (state->UIWindow) return;  // the window exists and was only to be made again
  // The name may belong to a newer state by now, for example after `Clear` and another opening.
  // That one must stay.
  if (_GetUIState(state->InstanceName) == state) UIWindows.erase(state->InstanceName);
  OpenPanelManager::Instance()->CloseWindow(state->TemplateName, false);
}

void UIModule::InitWindow(const LoadStatePtr& state, bool open, const Args& args)
{
  const Ref<UIController> controller = state->UIWindow;
  if (!TryCall(*controller, &UIController::OnInit) && !isNeeded(state->TemplateName)) {
    controller->object()->Destroy();
    // Must be emptied before `GiveUp`, which otherwise takes this for a failed reload and leaves
    // the entry in place.
    state->UIWindow = {};
    return GiveUp(state);
  }
  OnInitEvent(controller.get());
  if (open) {
    OnOpen(state, args);
  } else if (state->IsStaticUI) {
    controller->object()->SetActive(false);
  } else {
    // Reached when a dynamic window was closed while it was loading. `Hide` then destroys the
    // copy, as it isn't static.
    return CloseWindow(controller->UIName);
  }
  // These come last, so that they find a window whose `OnInit` has run.
  state->OnUIWindowLoadedCallbacks();
}

void UIModule::OnOpen(const LoadStatePtr& state, const Args& args)
{
  if (state->IsLoading) {
    state->OpenWhenFinish = true;
    state->OpenArgs = args;
    return;
  }
  const Ref<UIController> controller = state->UIWindow;
  if (!controller) return;
  // An open window normally gets `OnClose` and then `OnOpen` with the new arguments. With
  // `DontOpenWhenOpened` both are left out, and `Show` only renews its depth, its place and its
  // panel parameters. This is settled here because `BeforeOpen` may call `Show` later, when the
  // window may have changed.
  const bool isSuppressed =
      controller->object()->activeInScene() && state->PanelParams && state->PanelParams->DontOpenWhenOpened;
  if (!isSuppressed && controller->object()->activeSelf()) TryCall(*controller, &UIController::OnClose);
  TryCall(*controller, &UIController::BeforeOpen, args,
          [this, state, args, isSuppressed] { Show(state, args, isSuppressed); });
}

void UIModule::Show(const LoadStatePtr& state, const Args& args, bool isSuppressed)
{
  const Ref<UIController> controller = state->UIWindow;
  const Ref<Object> window = controller->object();
  if (state->PanelParams) SetDepth(*window, state->PanelParams->panelDepth);
  if (!window->activeSelf() && !isNeeded(state->TemplateName))
    Ui::ShowsNew(*window, IsAnswer(state->TemplateName) ? 0 : Ui::timeToSee);
  window->SetActive(true);
  // Tells a forced hide that was planned in `CloseWindowManager` that the window has been opened
  // again since.
  state->Openings++;
  if (window->parent()) window->SetSiblingIndex(-1);
  const bool works = isSuppressed || TryCall(*controller, &UIController::OnOpen, args);
  // If the window has closed itself, the mask already belongs to another window.
  if (!controller || !window->activeSelf()) return;
  TryCall(*controller, &UIController::SetOpenPanelParam, state->PanelParams);
  // A window whose `OnOpen` has thrown is half filled, so it is closed and `OnOpenEvent` isn't
  // raised for it.
  if (!works && !isNeeded(state->TemplateName)) return CloseWindow(state->InstanceName);
  if (!isSuppressed) OnOpenEvent(controller.get());
}

void UIModule::ToggleWindow(const std::string& name, const Args& args)
{
  if (IsOpen(name)) {
    CloseWindow(name);
  } else {
    OpenWindow(name, args);
  }
}

void UIModule::CallInterface(const std::string& name, const std::string& interfaceName, const Args& args)
{
  const auto state = _GetUIState(name);
  if (state && !state->IsLoading && state->UIWindow) {
    TryCall(*state->UIWindow, &UIController::CallInterface, interfaceName, args);
  }
}

void UIModule::CallUI(const std::string& name, const CUILoadState::Callback& callback, const Args& args)
{
  // A window that isn't known yet is loaded for this call but not opened. `CallDynamicUI` drops
  // the call instead, since an instance name doesn't tell which template to load.
  GetLoadState(name)->DoCallback(callback, args);
}

void UIModule::CallDynamicUI(const std::string& name, const CUILoadState::Callback& callback,
                             const Args& args)
{
  if (const auto state = _GetUIState(name)) state->DoCallback(callback, args);
}

void UIModule::CloseWindow(const std::string& name)
{
  // This may return before the window is hidden, or find no window at all. `OpenPanelManager` is
  // told in each case.
  CloseWindowManager(name, false);
  OpenPanelManager::Instance()->CloseWindow(name, false);
}

void UIModule::CloseWindowManager(const std::string& name, bool isOpenPrev)
{
  const auto state = _GetUIState(name);
  if (!state) return;
  if (state->IsLoading) {
    // The load itself goes on. A static window then stays hidden, ready for its next opening.
    state->OpenWhenFinish = false;
    return;
  }
  const auto hide = [this, name, isOpenPrev] { Hide(name, isOpenPrev); };
  const bool isAsked = !state->UIWindow || TryCall(*state->UIWindow, &UIController::BeforeClose, hide);
  // If `BeforeClose` has called `hide` at once, the window is hidden or destroyed by now and
  // nothing is left to do.
  if (!IsOpen(name)) return;
  if (!isAsked) return hide();
  // The window may hide a little later, for example after it has slid out. If that fails, hide it anyway.
  constexpr float patience = 2;
  Defer::Seconds(patience, [this, name, state, hide, closed = state->Openings] {
    // Hides only the same window in the same opening. If it was closed during opening 3 and opened
    // again within the two seconds, `Openings` is 4 and the window stays.
    if (_GetUIState(name) == state && state->Openings == closed && IsOpen(name)) hide();
  });
}

void UIModule::Hide(const std::string& name, bool isOpenPrev)
{
  // Looked up anew, because this may run some time after the close was asked for and the window
  // may be gone.
  const auto state = _GetUIState(name);
  if (!state || !state->UIWindow) return;
  const Ref<UIController> controller = state->UIWindow;
  TryCall(*controller, &UIController::OnClose);
  // `OnClose` may have destroyed the window, so the reference is checked again.
  if (controller) {
    controller->object()->SetActive(false);
    OnCloseEvent(controller.get());
  }
  if (!state->IsStaticUI) DestroyWindow(name);
  // `lastWindowsName` still holds the window hidden before this one. If Bag was hidden and then
  // Shop hides with `isOpenPrev`, Bag opens again, and only then is Shop noted as the last.
  if (isOpenPrev && !lastWindowsName.empty()) OpenWindow(lastWindowsName);
  lastWindowsName = name;
}

void UIModule::CloseAllWindows(bool isCloseMainUI)
{
  // The names are collected first, because a close can erase entries from `UIWindows` while it is
  // being walked. They are then closed from the last entry to the first.
  std::vector<std::string> open;
  for (const auto& [name, state] : UIWindows) {
    if (IsOpen(name) && (isCloseMainUI || name != "GameMainUI")) open.push_back(name);
  }
  for (size_t i = open.size(); i-- > 0;) CloseWindow(open[i]);
}

void UIModule::DestroyWindow(const std::string& name)
{
  const auto state = _GetUIState(name);
  // A window in its first load has no controller and is left alone, so that the load can still
  // find its entry.
  if (!state || !state->UIWindow) return;
  state->UIWindow->object()->Destroy();
  if (state->UIResourceLoader) std::exchange(state->UIResourceLoader, nullptr)->Release();
  // Callers may still hold this state, so it must not go on pointing to the destroyed window.
  state->UIWindow = {};
  UIWindows.erase(name);
}

void UIModule::DestroyAllWindows()
{
  std::vector<std::string> names;
  for (const auto& [name, state] : UIWindows) names.push_back(name);
  for (const std::string& name : names) DestroyWindow(name);
}

void UIModule::DestroyClosedWindows()
{
  std::vector<std::string> names;
  for (const auto& [name, state] : UIWindows) {
    // Windows in their first load are also listed here, but `DestroyWindow` skips them.
    if (!IsOpen(name)) names.push_back(name);
  }
  for (const std::string& name : names) DestroyWindow(name);
}

void UIModule::ReloadWindow(const std::string& name, const Delegate<void()>& callback)
{
  const auto state = _GetUIState(name);
  // The callback runs after the new copy was set up. It isn't called when the load fails or there
  // is no window to reload.
  if (state && state->UIWindow) KResourceModule::Instance()->StartRoutine(LoadUIAssetBundle(state, callback));
}

UIModule::LoadStatePtr UIModule::OpenDynamicWindow(const std::string& templateName,
                                                   const std::string& instanceName, const Args& args)
{
  if (const auto known = _GetUIState(instanceName)) {
    OnOpen(known, args);
    return known;
  }
  const auto state = std::make_shared<CUILoadState>(templateName, instanceName);
  state->OpenWhenFinish = true;
  // Entered before `CallUI`, since the callback may run at once when the template's window exists,
  // and `MakeDynamicWindow` looks the entry up.
  UIWindows[instanceName] = state;
  CallUI(templateName, [this, instanceName, args](UIController* source, const Args&) {
    MakeDynamicWindow(source, instanceName, args);
  });
  return state;
}

void UIModule::MakeDynamicWindow(UIController* source, const std::string& instanceName, const Args& args)
{
  const auto state = _GetUIState(instanceName);
  // The entry may have been removed while the source was loading. Then no copy is made.
  if (!state || !source) return;
  const Ref<Object> copy = source->object()->Clone(source->object()->parent());
  copy->name = instanceName;
  const auto controller = copy->Get<UIController>();
  UiBridge->UIObjectFilter(source, copy);
  state->IsLoading = false;
  controller->UITemplateName = state->TemplateName;
  controller->UIName = instanceName;
  state->UIWindow = controller;
  InitWindow(state, state->OpenWhenFinish, args);
}

std::string UIModule::WindowOf(const std::type_info& type)
{
  const std::string fullName = types::NameOf(type);
  // "KelEngine.UI.KUIShop" is cut to "KUIShop" and then to "Shop". Without a dot, `rfind` gives
  // `npos`, and adding 1 wraps to 0, so the whole name is used. The class name needs at least
  // three characters, or `substr` throws.
  return fullName.substr(fullName.rfind('.') + 1).substr(3);
}

bool UIModule::Exists(const std::string& name)
{
  return KResourceModule::Exists("views/" + name + ".prefab.unity3d");
}

bool UIModule::IsOpen(const std::string& name) const
{
  // A window that is still in its first load has no controller and doesn't count as open, even if
  // it will open when the load ends.
  const auto controller = GetUIBase(name);
  return controller && controller->object()->activeSelf();
}

Ref<UIController> UIModule::GetUIBase(const std::string& name) const
{
  const auto state = _GetUIState(name);
  return state ? state->UIWindow : Ref<UIController>();
}

UIModule::LoadStatePtr UIModule::_GetUIState(const std::string& name) const
{
  const auto* state = UIWindows.Get(name);
  return state ? *state : nullptr;
}

}  // namespace KelEngine::UI
