#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "engine/loaders/AppEngine.h"
#include "engine/windows/CUILoadState.h"
#include "engine/windows/IUIBridge.h"
#include "engine/windows/PanelParam.h"
#include "platform/base/Event.h"
#include "platform/base/OrderedMap.h"

namespace KelEngine::UI {

// Knows all windows by the names of their templates. A window is loaded once, then only shown and hidden
// until another player logs in. So it keeps its tab, and its list stays where the player has scrolled it.
// Features open it with `GetWindow(name)`, close it by name, and call methods of its panel by name.
class UIModule : public IModuleInitable {
 public:
  REFLECTED_RECORD
  using LoadStatePtr = std::shared_ptr<CUILoadState>;

  static UIModule* Instance();
  static Event<UIController*> OnInitEvent, OnOpenEvent, OnCloseEvent;

  Routine Init() override;
  void Clear();  // removes all windows, for tests

  PanelParamPtr GetWindow(const std::string& name) { return std::make_shared<PanelParam>(name); }
  LoadStatePtr GetLoadState(const std::string& name);                       // begins to load it if needed
  LoadStatePtr OpenWindow(const std::string& name, const Args& args = {});  // without mode, depth or record
  void OnOpen(const LoadStatePtr& state, const Args& args);
  void ToggleWindow(const std::string& name, const Args& args = {});
  LoadStatePtr OpenDynamicWindow(const std::string& templateName, const std::string& instanceName,
                                 const Args& args);

  // Calls the panel's method with this name. This also works while the window is hidden, but does nothing
  // while it is loading.
  void CallInterface(const std::string& name, const std::string& interfaceName, const Args& args = {});
  void CallUI(const std::string& name, const CUILoadState::Callback& callback, const Args& args = {});
  void CallDynamicUI(const std::string& name, const CUILoadState::Callback& callback, const Args& args = {});

  void CloseWindow(const std::string& name);
  // Without telling `OpenPanelManager`. With `isOpenPrev` the one that was closed before it opens again.
  void CloseWindow(const std::string& name, bool isOpenPrev) { CloseWindowManager(name, isOpenPrev); }
  void CloseAllWindows(bool isCloseMainUI = true);
  void DestroyWindow(const std::string& name);
  void DestroyAllWindows();
  void DestroyClosedWindows();  // they are made anew when they open again
  void ReloadWindow(const std::string& name, const Delegate<void()>& callback = {});

  static bool Exists(const std::string& name);  // whether there is a template of that name
  bool IsLoad(const std::string& name) const { return UIWindows.contains(name); }
  bool IsOpen(const std::string& name) const;
  Ref<UIController> GetUIBase(const std::string& name) const;
  LoadStatePtr _GetUIState(const std::string& name) const;
  const OrderedMap<std::string, LoadStatePtr>& Windows() const { return UIWindows; }
  int LoadingUICount = 0;

  // The name of the window with this controller class: "Shop" for KUIShop.
  static std::string WindowOf(const std::type_info& type);
  template <class T>
  LoadStatePtr OpenWindow(const Args& args = {})
  {
    return OpenWindow(WindowOf(typeid(T)), args);
  }
  template <class T>
  void CloseWindow()
  {
    CloseWindow(WindowOf(typeid(T)));
  }
  template <class T>
  void ToggleWindow(const Args& args = {})
  {
    ToggleWindow(WindowOf(typeid(T)), args);
  }
  template <class T>
  bool IsOpen() const
  {
    return IsOpen(WindowOf(typeid(T)));
  }
  // Calls back with none when the controller has another class.
  template <class T>
  void CallUI(const Delegate<void(T*, const Args&)>& callback, const Args& args = {})
  {
    const auto call = [callback](UIController* window, const Args& own) {
      callback(dynamic_cast<T*>(window), own);
    };
    CallUI(WindowOf(typeid(T)), call, args);
  }

 private:
  LoadStatePtr LoadWindow(const std::string& name, bool openWhenFinish, const Args& args);
  Routine LoadUIAssetBundle(LoadStatePtr state, Delegate<void()> callback);
  void GiveUp(const LoadStatePtr& state);
  void InitWindow(const LoadStatePtr& state, bool open, const Args& args);
  void Show(const LoadStatePtr& state, const Args& args, bool isSuppressed);
  void CloseWindowManager(const std::string& name, bool isOpenPrev);
  void Hide(const std::string& name, bool isOpenPrev);
  void MakeDynamicWindow(UIController* source, const std::string& instanceName, const Args& args);

  OrderedMap<std::string, LoadStatePtr> UIWindows;  // in the order of their first opening
  std::unique_ptr<IUIBridge> UiBridge;
  Ref<Object> parent;
  std::string lastWindowsName;
};

}  // namespace KelEngine::UI
