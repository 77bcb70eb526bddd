/*
 * Checks that a copied callback shares the countdown of its original and runs only once.
 */
#include "core/time/UntilLastCall.h"

#include <gtest/gtest.h>

TEST(UntilLastCall, RunsOnceOnTheLastCall)
{
  int runs = 0;
  const UntilLastCall join([&] { runs++; }, 3);
  const Delegate<void()> call = join;
  join.Invoke();
  call();
  EXPECT_EQ(runs, 0);
  for (int i = 0; i < 5; i++) call();
  EXPECT_EQ(runs, 1);
}
