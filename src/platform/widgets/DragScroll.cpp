#include "platform/widgets/DragScroll.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(DragScroll, Component, OnPress, OnDrag, OPTIONAL(scrollView))

void DragScroll::OnPress(bool isPressed)
{
  if (const auto held = std::exchange(held_, {})) held->Press(false);
  if (!isPressed || !enabled()) return;
  held_ = scrollView ? scrollView : object()->GetInParents<ScrollView>();
  if (held_) held_->Press(true);
}

void DragScroll::OnDrag(Vec2 delta)
{
  if (!held_) OnPress(true);  // a touch that began on another object has no press here
  if (held_) held_->Drag(delta);
}
