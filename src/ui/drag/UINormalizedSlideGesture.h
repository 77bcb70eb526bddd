#pragma once

#include "ui/drag/UISlideGesture.h"

// Reports the movement as a part of a range on each axis: 1 is the whole range. A range of 0 keeps pixels,
// and one below 0 changes the direction.
class UINormalizedSlideGesture : public UISlideGesture {
  REFLECTED
 public:
  Vec2 range() const { return m_Range; }
  void SetRange(Vec2 range) { m_Range = range; }

 protected:
  void _OnUpdateSlideGesture(Vec2& slideOffset, Vec2& lastSlideOffset, float& slideSpeed) override;

 private:
  Vec2 m_Range;
};
