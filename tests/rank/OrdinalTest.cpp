/*
 * Checks that a place gets the text for its ending.
 */
#include "rank/rankings/Ordinal.h"

#include <gtest/gtest.h>

#include "config/ConfigManagerExt.h"
#include "platform/base/Format.h"

namespace {

TEST(OrdinalTest, HasTheEndingOfItsLastDigits)
{
  // The last digit decides, except after a ten: 21 ends in "st", but 11, 12 and 113 take "th". 30
  // covers the last digit 0.
  const std::initializer_list<std::pair<int, const char*>> places{{1, "st"},  {2, "nd"},  {3, "rd"},
                                                                  {4, "th"},  {11, "th"}, {12, "th"},
                                                                  {21, "st"}, {30, "th"}, {113, "th"}};
  for (const auto& [place, ending] : places) {
    const std::string text = ConfigManagerExt::GetTextByConfigId(std::string("rank_place_") + ending);
    EXPECT_EQ(Ordinal(place), Format(text, {place}));
  }
}

}  // namespace
