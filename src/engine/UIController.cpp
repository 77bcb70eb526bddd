/*
 * Finds objects below a window by name and passes a wish to close on to the registry.
 */
#include "engine/UIController.h"

#include "engine/UIModule.h"
#include "platform/base/Reflection.h"

namespace KelEngine::UI {

REFLECT(UIController, Component)

namespace {

Ref<Object> FirstBelow(const Object& parent, std::string_view name)
{
  for (Object* child : parent.children()) {
    if (child->name == name) return child;
    // A child's whole subtree comes before its next sibling, so a deep match can win over a direct
    // child.
    if (const auto found = FirstBelow(*child, name)) return found;
  }
  return {};
}

}  // namespace

Ref<Object> UIController::FindGameObject(std::string_view name) const
{
  return FirstBelow(*object(), name);
}

void UIController::CloseWindow(const std::string& uiName)
{
  UIModule::Instance()->CloseWindow(uiName.empty() ? UIName : uiName);
}

}  // namespace KelEngine::UI
