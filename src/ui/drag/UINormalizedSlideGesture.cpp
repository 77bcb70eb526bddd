/*
 * Divides the movement since the press by the range: 50 pixels with a range of 200 give 0.25. The
 * last movement and the speed stay in pixels.
 */
#include "ui/drag/UINormalizedSlideGesture.h"

#include "platform/base/Reflection.h"

REFLECT(UINormalizedSlideGesture, UISlideGesture, m_Range)

void UINormalizedSlideGesture::_OnUpdateSlideGesture(Vec2& slideOffset, Vec2&, float&)
{
  if (m_Range.x != 0) slideOffset.x /= m_Range.x;
  if (m_Range.y != 0) slideOffset.y /= m_Range.y;
}
