#pragma once

#include <deque>
#include <memory>
#include <string>
#include <utility>

#include "engine/KStaticAssetLoader.h"
#include "engine/UIController.h"
#include "platform/assets/Template.h"

namespace KelEngine::UI {

// The template of a window, once it is there.
struct UILoadRequest {
  std::shared_ptr<Template> Asset;
};

// What the registry knows of one window.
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
  bool IsStaticUI = false;  // hidden when it closes; a copy under another name is destroyed
  bool OpenWhenFinish = false;
  Args OpenArgs;
  PanelParamPtr PanelParams;  // of its latest opening
  std::shared_ptr<KAbstractResourceLoader> UIResourceLoader;

  bool isOpening() const;                                // shown, or about to be
  void DoCallback(Callback callback, const Args& args);  // now, or once it has loaded
  void OnUIWindowLoadedCallbacks();

 private:
  std::deque<std::pair<Callback, Args>> callbacksWhenFinish;
};

}  // namespace KelEngine::UI
