#include "map/UIDragDropItemExtendTip.h"

#include "map/MapStatus.h"
#include "map/UIDragDropContainerExtendTip.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"

REFLECT(UIDragDropItemExtendTip, UIDragDropItem, TipPrefab)

// Not every swipe takes it along, and only what is dragged is let go.
void UIDragDropItemExtendTip::OnDragDropStart()
{
  UIDragDropItem::OnDragDropStart();
  MapStatus::Instance()->EnterDrag();
}

void UIDragDropItemExtendTip::OnDragDropRelease(Object* surface)
{
  const bool isOnContainer = surface && surface->GetInParents<UIDragDropContainerExtendTip>();
  // Whatever the listener does, the drag is over.
  Guard(object().get(), [&] {
    if (OnDragDropCallBack) OnDragDropCallBack(this, object().get(), isOnContainer);
  });
  if (isAlive()) UIDragDropItem::OnDragDropRelease(surface);
  MapStatus::Instance()->LeaveDrag();
}

// Nobody lets go of it any more.
void UIDragDropItemExtendTip::OnDestroyByClickOtherUI()
{
  UIDragDropItem::OnDestroyByClickOtherUI();
  MapStatus::Instance()->LeaveDrag();
}

void UIDragDropItemExtendTip::OnClone(UIDragDropItem* me, UIDragDropItem* clone)
{
  const auto* source = dynamic_cast<UIDragDropItemExtendTip*>(me);
  if (source && source->OnCloneCallBack) source->OnCloneCallBack(me, clone);
}
