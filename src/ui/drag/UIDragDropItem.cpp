/*
 * Turns touch messages into a drag of the item or of a copy. `OnDragStart` or a long press in
 * `Update` leads to `StartDragging`, and `OnDragDropStart` then moves the dragged one under the
 * `UIDragDropRoot`. `OnDrag` moves it until `OnDragEnd` or `OnDisable` calls `Release`, which
 * finds its new parent or destroys it. `isDragging_` guards these steps, so a drag neither starts
 * nor ends twice.
 */
#include "ui/drag/UIDragDropItem.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Ui.h"
#include "ui/drag/UIDragDropContainer.h"
#include "ui/drag/UIDragDropRoot.h"

REFLECT(UIDragDropItem, Component, restriction, cloneOnDrag, pressAndHoldDelay, interactable, OnPress,
        OnDragStart, OnDrag, OnDragEnd, OnDestroyByClickOtherUI)

namespace {

void LayOut(const Ref<Object>& place)
{
  // The place may be gone, or not be in a grid; then there is nothing to arrange.
  const auto grid = place ? place->GetInParents<GridLayout>() : Ref<GridLayout>();
  if (grid) grid->repositionNow = true;
}

}  // namespace

void UIDragDropItem::OnPress(bool isPressed)
{
  // During a drag, another press must not change the position of the finger that drags.
  if (!interactable || isDragging_) return;
  if (isPressed) touchPosition_ = Ui::lastEventPosition;
  isPressed_ = isPressed;
  // With a press at 10 s and a delay of 1, `Update` starts the drag at 11 s or later, if the
  // finger is still down.
  dragStartTime_ = Clock::realTime + pressAndHoldDelay;
}

void UIDragDropItem::Update()
{
  if (restriction == Restriction::PressAndHold && isPressed_ && !isDragging_ &&
      Clock::realTime >= dragStartTime_)
    StartDragging();
}

void UIDragDropItem::OnDragStart()
{
  if (!interactable || !isOn() || isDragging_) return;
  const auto finger = std::find_if(Input::touches.begin(), Input::touches.end(),
                                   [this](const Touch& touch) { return touch.target == object().get(); });
  const Vec2 way = finger == Input::touches.end() ? Vec2() : finger->position - finger->start;
  // A movement of (30, -10) is sideways. Equal parts count as vertical, and so does a finger that
  // isn't found.
  const bool isSideways = std::abs(way.x) > std::abs(way.y);
  switch (restriction) {
    case Restriction::None:
      return StartDragging();
    case Restriction::Horizontal:
      if (isSideways) StartDragging();
      return;
    case Restriction::Vertical:
      if (!isSideways) StartDragging();
      return;
    case Restriction::PressAndHold:
      isPressed_ = false;  // the finger has moved, so this isn't a long press
      return;
  }
}

void UIDragDropItem::StartDragging()
{
  if (!interactable || isDragging_) return;
  isPressed_ = false;
  if (!cloneOnDrag) {
    isDragging_ = true;
    Ui::TakeTouch(object());
    return OnDragDropStart();
  }
  const Ref<Object> made = object()->Clone(object()->parent());
  const auto clone = made->Get<UIDragDropItem>();
  // The copy must drag itself, not make another copy.
  clone->cloneOnDrag = false;
  clone->isClone_ = clone->isDragging_ = true;
  clone->GuideTrigger = GuideTrigger;
  // The copy had no press of its own, so it gets the position from the original.
  clone->touchPosition_ = touchPosition_;
  Ui::TakeTouch(made);
  clone->OnClone(object().get());
  clone->OnClone(this, clone.get());
  // The two hooks may have destroyed the copy.
  if (clone) clone->OnDragDropStart();
}

void UIDragDropItem::OnDragDropStart()
{
  // Must be read before the parent changes, as `ReturnTo` needs it.
  home_ = object()->parent();
  // Without this the item itself would be under the finger, not the place below it.
  if (const auto collider = object()->Get<Collider>()) collider->SetEnabled(false);
  if (UIDragDropRoot::root) object()->SetParent(UIDragDropRoot::root, true);
  LayOut(home_);
}

void UIDragDropItem::OnDrag(Vec2 delta)
{
  touchPosition_ = Ui::lastEventPosition;
  if (isDragging_) OnDragDropMove(delta * Ui::pixelSize());
}

void UIDragDropItem::OnDragDropMove(Vec2 delta)
{
  object()->localPosition += Vec3(delta);
}

void UIDragDropItem::OnDragEnd()
{
  if (isDragging_) Release(Ui::hovered.get());
}

void UIDragDropItem::OnDisable()
{
  isPressed_ = false;
  // No surface, so the item goes back to its old parent and a copy is destroyed.
  if (isDragging_) Release(nullptr);
}

void UIDragDropItem::Release(Object* surface)
{
  const Ref<UIDragDropItem> self = this;
  // Cleared before the release, because that may disable the item, and `OnDisable` would release
  // it again.
  isDragging_ = false;
  // The release may destroy the item; `self` is then empty, and the call below is left out.
  Guard(object().get(), [&] { OnDragDropRelease(surface); });
  if (self) OnDragDropEnd();  // always call it: others wait until dragging ends
}

void UIDragDropItem::OnDragDropRelease(Object* surface)
{
  if (isClone_) return object()->Destroy();
  // The object under the finger may be a part deep inside the container, so the parents are
  // searched too.
  const auto container = surface ? surface->GetInParents<UIDragDropContainer>() : Ref<UIDragDropContainer>();
  ReturnTo(container ? container->Place() : home_);
}

void UIDragDropItem::ReturnTo(const Ref<Object>& parent)
{
  if (const auto collider = object()->Get<Collider>()) collider->SetEnabled(true);
  if (!parent) return object()->Destroy();  // the window where it came from is closed
  object()->SetParent(parent, true);
  LayOut(parent);
}

void UIDragDropItem::OnDestroyByClickOtherUI()
{
  // Cleared first, so that an `OnDisable` during the destruction doesn't release the item.
  isDragging_ = false;
  object()->DestroyNow();
}
