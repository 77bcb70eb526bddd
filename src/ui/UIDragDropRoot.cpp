#include "ui/UIDragDropRoot.h"

#include "platform/base/Reflection.h"
#include "ui/UIDragDropItem.h"

REFLECT(UIDragDropRoot, Component)

void UIDragDropRoot::OnDisable()
{
  if (root == object()) root = {};
}

// Who switches away in the middle of a drag doesn't let go here.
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
    if (item) item->OnDestroyByClickOtherUI();
  }
}
