#include "guide/Words.h"

void Words::Balance(int& width, int widest, const std::function<float()>& height)
{
  constexpr int step = 12, narrowest = 120;
  width = widest;
  const float wanted = height() + 0.01f;
  while (width > narrowest && height() <= wanted) width -= step;
  if (height() > wanted) width += step;
}
