#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/drawing/Renderer.h"

class Panel;

// Which point of a widget is at the position of its object.
ENUM(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
Vec2 PivotOffset(Pivot pivot);  // from 0 to 1; (0.5, 0.5) is the centre

// Base of everything that is shown in windows. It has a size, and a pivot that is at the object's position.
class Widget : public Renderer {
  REFLECTED
 public:
  int width = 100, height = 100;
  Pivot pivot = Pivot::Center;
  Vec4 drawRegion{0, 0, 1, 1};  // the part that the picture fills: left, bottom, right, top
  bool fitCollider = false;     // keeps the collider at the widget's size and place
  Event<Widget*, int, Quads&> onPostFill;

  Vec2 pivotOffset() const { return PivotOffset(pivot); }
  Rect place() const;  // relative to the object
  float finalAlpha() const;
  Bounds CalculateBounds() const { return localBounds(); }
  Ref<Panel> panel() const;
  virtual void MakePixelPerfect() {}

  Bounds localBounds() const override;

 protected:
  void LateUpdate() override;  // updates the collider
};
