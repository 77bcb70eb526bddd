#include "platform/widgets/DragScroll.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(DragScroll, Component, scrollView, OnPress, OnDrag)

Ref<ScrollView> DragScroll::Target() const
{
  return scrollView ? scrollView : object()->GetInParents<ScrollView>();
}

void DragScroll::OnPress(bool isPressed)
{
  if (const auto target = enabled() ? Target() : Ref<ScrollView>()) target->Press(isPressed);
}

void DragScroll::OnDrag(Vec2 delta)
{
  if (const auto target = enabled() ? Target() : Ref<ScrollView>()) target->Drag(delta);
}
