#include "rank/Ordinal.h"

#include <gtest/gtest.h>

namespace {

// Without language tables a text is its id.
TEST(OrdinalTest, HasTheEndingOfItsLastDigits)
{
  const std::initializer_list<std::pair<int, const char*>> places{{1, "st"},  {2, "nd"},  {3, "rd"},
                                                                  {4, "th"},  {11, "th"}, {12, "th"},
                                                                  {21, "st"}, {30, "th"}, {113, "th"}};
  for (const auto& [place, ending] : places) EXPECT_EQ(Ordinal(place), std::string("rank_place_") + ending);
}

}  // namespace
