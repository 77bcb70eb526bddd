#include "production/workshops/UIDragDropItemExtendTip.h"

#include "map/ground/MapStatus.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "production/workshops/UIDragDropContainerExtendTip.h"

REFLECT(UIDragDropItemExtendTip, UIDragDropItem, TipPrefab)

// Called only when a swipe really drags the item, and each time followed by `OnDragDropRelease`.
void UIDragDropItemExtendTip::OnDragDropStart()
{
  UIDragDropItem::OnDragDropStart();
  MapStatus::Instance()->EnterDrag();
}

void UIDragDropItemExtendTip::OnDragDropRelease(Object* surface)
{
  const bool isOnContainer = surface && surface->GetInParents<UIDragDropContainerExtendTip>();
  // The drag must end here even when the callback fails.
  Guard(object().get(), [&] {
    if (OnDragDropCallBack) OnDragDropCallBack(this, object().get(), isOnContainer);
  });
  if (isAlive()) UIDragDropItem::OnDragDropRelease(surface);
  MapStatus::Instance()->LeaveDrag();
}

// Destroyed during a drag, it gets no release, so the drag ends here.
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
