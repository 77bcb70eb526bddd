#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/drawing/Renderer.h"

class Panel;

// Where a widget's own point, the one on its object, lies in it.
ENUM(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
Vec2 PivotOffset(Pivot pivot);  // 0..1, (0.5, 0.5) for the centre

// Base of what shows something in a window: it has a size, and its point lies on the object.
class Widget : public Renderer {
  REFLECTED
 public:
  int width = 100, height = 100;
  Pivot pivot = Pivot::Center;
  Vec4 drawRegion{0, 0, 1, 1};  // the part of the place that the picture fills: left, bottom, right, top
  bool fitCollider = false;     // the box collider keeps the widget's size and place
  Event<Widget*, int, Quads&> onPostFill;

  Vec2 pivotOffset() const { return PivotOffset(pivot); }
  Rect place() const;  // in its own space
  float finalAlpha() const;
  Bounds CalculateBounds() const { return localBounds(); }
  Ref<Panel> panel() const;
  virtual void MakePixelPerfect() {}

  Bounds localBounds() const override;

 protected:
  void LateUpdate() override;  // keeps the collider in place
};
