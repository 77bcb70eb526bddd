/*
 * Keeps the loading of a template and the choice of a controller class apart from the code that
 * manages windows, so that each kind of window can have its own way.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/windows/CUILoadState.h"
#include "platform/base/Routine.h"

namespace KelEngine::UI {

// Loads the templates of windows and adds their controllers.
class IUIBridge {
 public:
  virtual ~IUIBridge() = default;
  virtual void InitBridge() {}
  virtual Ref<UIController> CreateUIController(const Ref<Object>& uiObj,
                                               const std::string& uiTemplateName) = 0;
  // Optional, like `InitBridge`: it does nothing unless overridden.
  virtual void UIObjectFilter(const Ref<UIController>& controller, const Ref<Object>& uiObject) {}
  virtual Routine LoadUIAsset(std::shared_ptr<CUILoadState> loadState,
                              std::shared_ptr<UILoadRequest> request) = 0;
};

}  // namespace KelEngine::UI
