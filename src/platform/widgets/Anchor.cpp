/*
 * Computes the place of a side or corner in interface units and moves the object there, keeping
 * its z.
 */
#include "platform/widgets/Anchor.h"

#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Object.h"

REFLECT(Anchor, Component, side)

void Anchor::Place()
{
  const float height = Screen::uiHeight();
  const float width = height * static_cast<float>(Screen::width) / static_cast<float>(Screen::height) -
                      2 * Screen::uiMargin();
  // Measured from the middle, so a pivot offset of 1 gives half the width or height.
  const Vec2 offset = PivotOffset(side) - Vec2{0.5f, 0.5f};
  object()->localPosition = {offset.x * width, offset.y * height, object()->localPosition.z};
}
