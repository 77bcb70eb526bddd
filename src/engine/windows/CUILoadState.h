#pragma once

#include <deque>
#include <memory>
#include <string>
#include <utility>

#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/windows/UIController.h"
#include "platform/assets/Template.h"

namespace KelEngine::UI {

// A request for the template of a window. It holds the template when it has been loaded.
struct UILoadRequest {
  std::shared_ptr<Template> Asset;
};

// What `UIModule` knows of one window.
class CUILoadState {
 public:
  using Callback = Delegate<void(UIController*, const Args&)>;

  CUILoadState(std::string uiTemplateName, std::string uiInstanceName)
      : TemplateName(std::move(uiTemplateName)), InstanceName(std::move(uiInstanceName))
  {
  }

  std::string TemplateName, InstanceName;
  Ref<UIController> UIWindow;
  bool IsLoading = true;
  bool IsStaticUI = false;  // true: hidden when it closes; false: destroyed (a copy under another name)
  bool OpenWhenFinish = false;
  Args OpenArgs;
  int Openings = 0;           // how often it was shown
  PanelParamPtr PanelParams;  // of the last opening
  std::shared_ptr<KAbstractResourceLoader> UIResourceLoader;

  bool isOpening() const;                                // shown, or going to be shown
  void DoCallback(Callback callback, const Args& args);  // calls at once, or when the window has been loaded
  void OnUIWindowLoadedCallbacks();

 private:
  std::deque<Delegate<void()>> CallbacksWhenFinish;
};

}  // namespace KelEngine::UI
