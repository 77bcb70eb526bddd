#pragma once

#include <cmath>

// To the nearest whole number; a half goes to the even neighbour: 2.5 gives 2, 3.5 gives 4.
inline int RoundToInt(double number)
{
  return static_cast<int>(std::nearbyint(number));
}
