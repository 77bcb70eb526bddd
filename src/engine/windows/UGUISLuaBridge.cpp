/*
 * Gives windows under "views/" one common controller class, whatever their name, and shares the
 * loading routine with `UGUIBridge`.
 */
#include "engine/windows/UGUISLuaBridge.h"

#include "engine/windows/UGUIBridge.h"
#include "engine/windows/XLuaUIController.h"

namespace KelFramework {

Ref<KelEngine::UI::UIController> UGUISLuaBridge::CreateUIController(const Ref<Object>& uiObj,
                                                                    const std::string&)
{
  // A template may already carry the controller; adding another would leave two on one object.
  const auto controller = uiObj->Get<XLuaUIController>();
  return controller ? controller : uiObj->Add<XLuaUIController>();
}

Routine UGUISLuaBridge::LoadUIAsset(std::shared_ptr<KelEngine::UI::CUILoadState> loadState,
                                    std::shared_ptr<KelEngine::UI::UILoadRequest> request)
{
  return KelEngine::UI::LoadTemplate("views/" + loadState->TemplateName + ".prefab.unity3d", loadState,
                                     request);
}

}  // namespace KelFramework
