/*
 * Runs a script that joins values of four classes, so Lua must find them in the table game.
 */
#include <gtest/gtest.h>

#include "platform/lua/LuaEnv.h"

namespace {

TEST(Macros, DeclareClassesForScripts)
{
  LuaEnv lua;
  lua.Run(
      "found = game.Spade.price .. game.Rake.label .. game.Bucket.new().litres .. game.TulipSeeds.new().left",
      "test");
  EXPECT_EQ(lua.global().Get("found").ToText(), "7`Rake`1012");
}

}  // namespace
