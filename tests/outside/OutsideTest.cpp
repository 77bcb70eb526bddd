/*
 * A call to an unknown service gives none, and after Provide the same call reaches the given
 * function, which returns the method's name.
 */
#include "platform/outside/Outside.h"

#include <gtest/gtest.h>

TEST(Outside, AServiceWithoutStandInAnswersNone)
{
  EXPECT_TRUE(Outside::Call("nobody", "anything").isNone());
  Outside::Provide(
      "nobody", [](std::string_view method, const Args&, const Outside::Answer&) { return Value(method); });
  EXPECT_EQ(Outside::Call("nobody", "anything").As<std::string>(), "anything");
}
