#include "engine/tools/Words.h"

#include <algorithm>

void Words::Balance(int& width, int widest, const std::function<float()>& height)
{
  constexpr int step = 12, letter = 30;
  width = widest;
  const float wanted = height() + 0.01f;
  int tooNarrow = 120 - step, enough = widest;
  while (enough - tooNarrow > step) {
    width = (tooNarrow + enough) / 2;
    (height() > wanted ? tooNarrow : enough) = width;
  }
  // Leave room for one more letter, so that a Chinese line can end where a clause ends.
  width = std::min(enough + letter, widest);
}
