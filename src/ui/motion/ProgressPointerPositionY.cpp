/*
 * Maps a value to a place along the bar, counted from the position noted in Awake.
 */
#include "ui/motion/ProgressPointerPositionY.h"

#include <algorithm>

#include "platform/base/Reflection.h"

REFLECT(ProgressPointerPositionY, Component, cur, pointer, SetMinMax, UpdateProgressByValue)

void ProgressPointerPositionY::Awake()
{
  mInitPosition = pointer->localPosition;
  // The bar reaches equally far to both sides of the parent, so a pointer at -100 means a width of
  // 200.
  xWidth = 2 * std::abs(static_cast<int>(mInitPosition.x));
}

void ProgressPointerPositionY::SetMinMax(int min, int max)
{
  mMin = min;
  // Keeps the range at least 1 wide, as UpdateProgressByValue divides by it.
  mMax = std::max(max, min + 1);
}

void ProgressPointerPositionY::UpdateProgressByValue(int curValue)
{
  const float time = static_cast<float>(std::max(curValue - mMin, 0)) / static_cast<float>(mMax - mMin);
  pointer->localPosition = {mInitPosition.x + time * static_cast<float>(xWidth),
                            mInitPosition.y + cur.At(time)};
}
