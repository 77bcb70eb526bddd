#pragma once

#include "ui/UISlideGesture.h"

// Tells the way as a part of a range on each axis, so that 1 is the whole of it; a range of 0 leaves pixels,
// one below 0 turns the direction round.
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
