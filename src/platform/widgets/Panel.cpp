/*
 * Calculates the region that a panel shows, in the coordinates of its object, and moves the
 * content beneath it.
 */
#include "platform/widgets/Panel.h"

#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Object.h"

REFLECT(Panel, Component, depth, alpha, sortingLayer, clips, clipRegion, clipOffset, onClipMove)

void Panel::MoveContent(Vec3 by)
{
  object()->localPosition += by;
  // The region goes back as far as the object goes on: after a move by 50, an offset of 0 becomes
  // -50. Listeners are called afterwards and find both values changed.
  clipOffset -= by.xy();
  onClipMove(this);
}

Rect Panel::clipRect() const
{
  if (!clips) {
    const float height = Screen::uiHeight();
    const float width = height * static_cast<float>(Screen::width) / static_cast<float>(Screen::height);
    return {-width / 2, -height / 2, width, height};
  }
  return {clipRegion.x + clipOffset.x - clipRegion.z / 2, clipRegion.y + clipOffset.y - clipRegion.w / 2,
          clipRegion.z, clipRegion.w};
}

std::array<Vec3, 4> Panel::worldCorners() const
{
  const Rect rect = clipRect();
  const Placement placement = object()->worldPlacement();
  return {placement * Vec3(rect.x, rect.y), placement * Vec3(rect.x, rect.top()),
          placement * Vec3(rect.right(), rect.top()), placement * Vec3(rect.right(), rect.y)};
}
