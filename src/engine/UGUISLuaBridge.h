#pragma once

#include "engine/IUIBridge.h"

namespace KelFramework {

// The way of the game's windows: they lie in "views/" and are driven by their panel and a script.
class UGUISLuaBridge : public KelEngine::UI::IUIBridge {
 public:
  Ref<KelEngine::UI::UIController> CreateUIController(const Ref<Object>& uiObj,
                                                      const std::string& uiTemplateName) override;
  Routine LoadUIAsset(std::shared_ptr<KelEngine::UI::CUILoadState> loadState,
                      std::shared_ptr<KelEngine::UI::UILoadRequest> request) override;
};

}  // namespace KelFramework
