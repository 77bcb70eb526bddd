#pragma once

#include <cmath>

// Rounds to the nearest whole number. A half becomes the even neighbour: 2.5 gives 2, and 3.5 gives 4.
inline int RoundToInt(double number)
{
  return static_cast<int>(std::nearbyint(number));
}
