#pragma once

#include "engine/windows/IUIBridge.h"

namespace KelEngine::UI {

// Loads windows from the folder "UI/". Each has a controller class of its own: "KUI" and the window's name.
class UGUIBridge : public IUIBridge {
 public:
  Ref<UIController> CreateUIController(const Ref<Object>& uiObj, const std::string& uiTemplateName) override;
  Routine LoadUIAsset(std::shared_ptr<CUILoadState> loadState,
                      std::shared_ptr<UILoadRequest> request) override;
};

// Loads the template of a window. The window's state keeps the loader.
Routine LoadTemplate(std::string path, std::shared_ptr<CUILoadState> loadState,
                     std::shared_ptr<UILoadRequest> request);

}  // namespace KelEngine::UI
