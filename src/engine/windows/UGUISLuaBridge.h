#pragma once

#include "engine/windows/IUIBridge.h"

namespace KelFramework {

// Loads the game's windows from the folder "views/". A panel and sometimes a script control each of them.
class UGUISLuaBridge : public KelEngine::UI::IUIBridge {
 public:
  Ref<KelEngine::UI::UIController> CreateUIController(const Ref<Object>& uiObj,
                                                      const std::string& uiTemplateName) override;
  Routine LoadUIAsset(std::shared_ptr<KelEngine::UI::CUILoadState> loadState,
                      std::shared_ptr<KelEngine::UI::UILoadRequest> request) override;
};

}  // namespace KelFramework
