#pragma once

#include <array>
#include <string>

#include "platform/base/Event.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"

// A drawing panel: the widgets below it, down to the next panel, are drawn and touched together. Windows,
// scroll views and some cells carry one. A clipping panel shows only what lies in its region.
class Panel : public Component {
  REFLECTED
 public:
  int depth = 0;
  float alpha = 1;
  std::string sortingLayer = "Default";
  bool clips = false;
  Vec4 clipRegion;  // centre x, y, width, height
  Vec2 clipOffset;
  Event<Panel*> onClipMove;

  Panel* AsPanel() override { return this; }
  // Moves the content and leaves the view where it is.
  void MoveContent(Vec3 by);
  // The view in the space of the object.
  Rect clipRect() const;
  std::array<Vec3, 4> worldCorners() const;  // of the view, from the lower left, clockwise
};
