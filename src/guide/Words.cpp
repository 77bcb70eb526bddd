#include "guide/Words.h"

#include <algorithm>

void Words::Balance(int& width, int widest, const std::function<float()>& height)
{
  constexpr int step = 12, narrowest = 120, letter = 30;
  width = widest;
  const float wanted = height() + 0.01f;
  while (width > narrowest && height() <= wanted) width -= step;
  if (height() > wanted) width += step;
  // Leave room for one more letter, so that a Chinese line can end where a clause ends.
  width = std::min(width + letter, widest);
}
