/*
 * Lets a window search its own scene tree and open or close windows by name, passing each call on
 * to `KTool` or `UIModule`.
 */
#include "engine/windows/UIController.h"

#include "engine/tools/KTool.h"
#include "engine/windows/UIModule.h"
#include "platform/base/Reflection.h"

namespace KelEngine::UI {

REFLECT(UIController, KBehaviour, FindGameObject, CloseWindow)

Ref<Object> UIController::DFSFindObject(const Ref<Object>& parent, const std::string& name) const
{
  return KTool::FindChild(parent, name);
}

void UIController::DestroyGameObjectChildren(const Ref<Object>& go)
{
  KTool::DestroyGameObjectChildren(go);
}

void UIController::OpenWindow(const std::string& uiName, const Args& args)
{
  UIModule::Instance()->OpenWindow(uiName, args);
}

void UIController::CloseWindow(const std::string& uiName)
{
  // A window made by `OpenDynamicWindow` has its instance name here, so it closes itself and not
  // its template.
  UIModule::Instance()->CloseWindow(uiName.empty() ? UIName : uiName);
}

}  // namespace KelEngine::UI
