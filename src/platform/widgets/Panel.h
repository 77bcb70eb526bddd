#pragma once

#include <array>
#include <string>

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// The widgets below a panel are drawn and touched together, except those below another panel. Windows, scroll
// views and some cells have one. If `clips` is set, only the content inside its region is visible.
class Panel : public Component {
  REFLECTED
 public:
  int depth = 0;
  float alpha = 1;
  std::string sortingLayer = "Default";
  bool clips = false;
  Vec4 clipRegion;  // x and y of the centre, width, height
  Vec2 clipOffset;
  Event<Panel*> onClipMove;

  Panel* AsPanel() override { return this; }
  // Moves the content. The visible region stays at its place.
  void MoveContent(Vec3 by);
  // The visible region, relative to the object.
  Rect clipRect() const;
  std::array<Vec3, 4> worldCorners() const;  // corners of the region, from the lower left one clockwise
};
