/*
 * Starts a game with a server of its own and checks that Lua scripts reach the program: one reads
 * a configuration table, another replaces a method while the game runs.
 */
#include <gtest/gtest.h>

#include "boot/FileManager.h"
#include "engine/LuaModule.h"
#include "engine/XLuaFramework.h"
#include "tests/TestFolder.h"
#include "tests/play/Game.h"

namespace {

TEST(ScriptsStory, RunsThoseOfThePackage)
{
  const TestFolder folder;
  const Server server(folder / "towns");
  Game game(server, folder / "june");
  ASSERT_TRUE(game.LogIn("June"));
  EXPECT_TRUE(KelFramework::LuaModule::Instance()->IsInited);

  const auto host = XLuaFramework::instance;
  ASSERT_TRUE(host);
  host->luaEnv.Run("levels = #ConfigManager.Module_profile_levelConfig.Datas", "test");
  EXPECT_GT(host->luaEnv.global().Get("levels").As<int>(), 1);
  // 12 << 20 is 12 times 1,048,576 bytes. The same call is made before and after the script, so
  // only the script can account for the different text.
  EXPECT_EQ(Kel::FileManager::KBConversionMB(12 << 20), "12.00MB");
  host->DoFile("Hotfix.WholeSizes", host->GetNewEnv());
  EXPECT_EQ(Kel::FileManager::KBConversionMB(12 << 20), "12MB");
}

}  // namespace
