/*
 * Chooses the ending by the last two digits.
 */
#include "rank/rankings/Ordinal.h"

#include "config/TextOf.h"
#include "platform/base/Format.h"

std::string Ordinal(int place)
{
  static const char* const endings[] = {"rank_place_th", "rank_place_st", "rank_place_nd", "rank_place_rd"};
  const int tens = place / 10 % 10, ones = place % 10;
  // 112 has tens 1, so th; 22 gives nd.
  const bool isRegular = tens == 1 || ones > 3;
  return TextOf(endings[isRegular ? 0 : ones], {place});
}
