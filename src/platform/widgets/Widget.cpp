/*
 * Derives a widget's rectangle from its size and pivot, and uses it for the bounds and, if wanted,
 * for the collider. Alpha and panel come from the objects above it.
 */
#include "platform/widgets/Widget.h"

#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Panel.h"

REFLECT(Widget, Renderer, width, height, pivot, drawRegion, fitCollider, onPostFill, MakePixelPerfect)

Vec2 PivotOffset(Pivot pivot)
{
  // The enum runs in rows of three from the top left. Right is 5, so x is 2 / 2 = 1 and y is 1 - 1
  // / 2 = 0.5.
  const int number = static_cast<int>(pivot);
  return {static_cast<float>(number % 3) / 2, 1 - static_cast<float>(number / 3) / 2};
}

Rect Widget::place() const
{
  const auto w = static_cast<float>(width), h = static_cast<float>(height);
  const Vec2 offset = pivotOffset();
  return {-offset.x * w, -offset.y * h, w, h};
}

Bounds Widget::localBounds() const
{
  const Rect rect = place();
  Bounds bounds;
  bounds.Add({rect.x, rect.y});
  bounds.Add({rect.right(), rect.top()});
  return bounds;
}

float Widget::finalAlpha() const
{
  float alpha = 1;
  // Starts at the object itself: a widget of 0.5 in a panel of 0.5 gives 0.25.
  for (Ref<Object> at = object(); at; at = at->parent()) {
    if (const auto widget = at->Get<Widget>()) alpha *= widget->color.a;
    if (const auto panel = at->Get<Panel>()) alpha *= panel->alpha;
  }
  return alpha;
}

Ref<Panel> Widget::panel() const
{
  return object()->GetInParents<Panel>();
}

void Widget::LateUpdate()
{
  // Overwrites shape, centre and size at each update, so other changes to them don't last.
  const auto collider = fitCollider ? object()->Get<Collider>() : Ref<Collider>();
  if (!collider) return;
  const Rect rect = place();
  collider->shape = Collider::Shape::Box;
  collider->center = Vec3(rect.center());
  collider->size = {rect.width, rect.height};
}
