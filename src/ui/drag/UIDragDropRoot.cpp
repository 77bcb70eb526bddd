/*
 * Ends drags by destroying the objects below the root, whether a caller asks for it or the app
 * loses the focus.
 */
#include "ui/drag/UIDragDropRoot.h"

#include "platform/base/Reflection.h"
#include "ui/drag/UIDragDropItem.h"

REFLECT(UIDragDropRoot, Component)

bool UIDragDropRoot::EndDrags()
{
  if (!root || root->childCount() == 0) return false;
  root->Get<UIDragDropRoot>()->DestoryChildren();
  return true;
}

void UIDragDropRoot::OnDisable()
{
  // Another root may have been enabled in the meantime, and its entry must stay.
  if (root == object()) root = {};
}

// When the player switches to another app during a drag, the release never comes.
void UIDragDropRoot::OnFocus(bool focused)
{
  if (!focused) DestoryChildren();
}

void UIDragDropRoot::DestoryChildren()
{
  while (object()->childCount() > 0) object()->child(0)->DestroyNow();
}

void UIDragDropRoot::OnDestroyByClickOtherUI()
{
  for (const auto& item : object()->GetInChildren<UIDragDropItem>()) {
    // Destroying one item may have destroyed a later one in this list.
    if (item) item->OnDestroyByClickOtherUI();
  }
}
