/*
 * Checks lookups in the game's tables and texts, and the helpers built on them, from picking
 * extremes to unlock conditions and their use from Lua. Tests that need rows pack their own
 * through GameData, which hands the finished file to ConfigManager::Fill. ConfigManager is used
 * through static functions, so its tables are state that the tests share, and a test that reads
 * rows must fill them first. Damaged input is expected to end in BadTable, with the earlier rows
 * still in place.
 */
#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "config/data/orders.h"
#include "config/data/player.h"
#include "config/data/texts.h"

#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "config/ConfigManagerExt.h"
#include "config/RecordExt.h"
#include "config/UnLocker.h"
#include "config/Vd_bgConfigUtil.h"
#include "config/data/TableReader.h"
#include "config/data/TableWriter.h"
#include "platform/lua/LuaEnv.h"
#include "platform/lua/LuaError.h"
#include "tests/config/GameData.h"

namespace {

// Packs the texts as a bare table, which is what FillLanguage takes. ConfigManager::Fill wants a
// whole file of named tables instead.
std::string Texts(std::vector<LanguageConfig> texts)
{
  return TableWriter::WriteTable(Table::Of(std::move(texts)));
}

TEST(ConfigManager, FindsRows)
{
  GameData().Add<Vd_coc_levelConfig>({{1, 0, 0}, {2, 50, 0}, {3, 90, 0}}).Add<Vd_coc_memberConfig>({}).Use();
  // Without a condition, Find answers the first row of the table.
  EXPECT_EQ(ConfigManager::Find<Vd_coc_levelConfig>()->level, 1);
  const auto dear = [](const auto& row) { return row.exp > 20; };
  // Two rows pass the condition, with exp 50 and 90. Find stops at the first of them, which is
  // level 2.
  EXPECT_EQ(ConfigManager::Find<Vd_coc_levelConfig>(dear)->level, 2);
  auto all = ConfigManager::FindAll<Vd_coc_levelConfig>(dear);
  EXPECT_EQ(all.size(), 2u);
  // The list from FindAll belongs to the caller. Emptying it must leave the three rows of the
  // table alone.
  all.clear();
  EXPECT_EQ(ConfigManager::FindTable<Vd_coc_levelConfig>().size(), 3u);
  EXPECT_EQ(ConfigManager::FindTable("Verdania.Config.Vd_coc_levelConfig").As<Args>().size(), 3u);

  // A table that was added without rows is an empty list, while the name of a table that wasn't
  // added gives none. The typed FindTable doesn't make this difference and answers an empty table.
  EXPECT_TRUE(ConfigManager::FindTable("Verdania.Config.Vd_coc_memberConfig").Is<Args>());
  EXPECT_FALSE(ConfigManager::Find<Vd_coc_memberConfig>());
  EXPECT_TRUE(ConfigManager::FindTable("Verdania.Config.Vd_coc_logoConfig").isNone());
  EXPECT_TRUE(ConfigManager::FindTable<Vd_game_event_pushConfig>().empty());
}

TEST(ConfigManager, FindsRowsByAColumn)
{
  // Answers -1 where no row is found, which can't be mistaken for a result because no row below
  // has a negative exp.
  const auto exp = [](int level) {
    const auto* row = ConfigManager::Find(&Vd_coc_levelConfig::level, level);
    return row ? row->exp : -1;
  };
  // The column is searched once while the table is empty, so that the next lines also prove that
  // this answer isn't kept after a new fill.
  GameData().Add<Vd_coc_levelConfig>({}).Use();
  EXPECT_EQ(exp(2), -1);
  // Level 3 is there twice: Find must take the earlier row, with exp 10, and FindAll must give
  // both in table order. Level -1 is a key like any other.
  GameData().Add<Vd_coc_levelConfig>({{3, 10, 0}, {2, 50, 0}, {3, 90, 0}, {-1, 7, 0}}).Use();
  EXPECT_EQ(std::vector({exp(3), exp(2), exp(-1), exp(4)}), (std::vector{10, 50, 7, -1}));
  const auto both = ConfigManager::FindAll(&Vd_coc_levelConfig::level, 3);
  ASSERT_EQ(both.size(), 2u);
  EXPECT_EQ(both[1]->exp, 90);

  // A new fill replaces the rows, so level 3 is gone and level 2 answers 60 instead of 50.
  GameData()
      .Add<Vd_coc_levelConfig>({{2, 60, 0}})
      .Add<Vd_game_languageConfig>({{31, "en", "English"}, {30, "zhcn", "中文"}})
      .Use();
  EXPECT_EQ(std::vector({exp(3), exp(2)}), (std::vector{-1, 60}));
  EXPECT_EQ(ConfigManager::Find(&Vd_game_languageConfig::form, "zhcn")->indexId, 30);
  // Texts must match as a whole; "z" is merely the beginning of "zhcn".
  EXPECT_FALSE(ConfigManager::Find(&Vd_game_languageConfig::form, "z"));
}

TEST(ConfigManager, KeepsItsTablesWhenAFileIsDamaged)
{
  GameData().Add<Vd_coc_levelConfig>({{1, 0, 0}}).Use();
  const std::string key = "Verdania.Config.Vd_coc_levelConfig";
  try {
    // The file around the table is well formed and just the table's content is broken, so the
    // error must begin with the name of that table.
    ConfigManager::Fill(TableWriter::WriteFile({{key, "nonsense"}}));
    ADD_FAILURE();
  } catch (const BadTable& fault) {
    EXPECT_TRUE(std::string(fault.what()).starts_with(key)) << fault.what();
  }
  EXPECT_TRUE(ConfigManager::Find<Vd_coc_levelConfig>());
}

TEST(ConfigManager, AnswersTextsOfTheChosenLanguage)
{
  GameData().Add<Vd_game_languageConfig>({{31, "en", "English"}}).Use();
  // No texts are filled in yet, and an id without a text is answered as it is.
  EXPECT_EQ(ConfigManager::GetLanguageTxt("hint"), "hint");
  // The table holds a backslash followed by an n, which must come out as a real line break.
  ConfigManager::FillLanguage(31, Texts({{"hint", "Not here.\\nTry there."}, {"tip_3", "Three"}}));
  ConfigManager::FillLanguage(32, Texts({{"hint", "Nicht hier."}}));
  // Drops the texts of language 32. Those of 31, the language in use, must survive it.
  ConfigManager::GCOtherLanguage();
  EXPECT_EQ(ConfigManagerExt::GetTextByConfigId("hint"), "Not here.\nTry there.");
  EXPECT_EQ(ConfigManagerExt::GetTextByConfigId("other"), "other");
  // Four kinds of damage follow: an id that occurs twice, a missing last byte, a byte too many,
  // and no bytes at all.
  const std::string twice = Texts({{"hint", "a"}, {"hint", "b"}}), whole = Texts({{"hint", "a"}});
  for (const std::string& bad : {twice, whole.substr(0, whole.size() - 1), whole + "x", std::string()}) {
    EXPECT_THROW(ConfigManager::FillLanguage(33, bad), BadTable);
  }

  // The tips run from 3 to 4 and just tip_3 has a text, so the random choice has a known result.
  AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
      "TypeName\tValue\n\nLoadingTipKeyPrefix\ttip_{0}\nLoadingTipKeyStart\t3\nLoadingTipKeyEnd\t4");
  EXPECT_EQ(ConfigManagerExt::RandomTip(), "Three");
}

TEST(ConfigManagerExt, PicksTheLastOfTheBest)
{
  // The highest and the lowest number both occur twice, so the result shows that the later of two
  // equals wins.
  const std::vector<std::pair<std::string, int>> pairs = {{"a", 3}, {"b", 7}, {"c", 7}, {"d", 3}};
  const auto number = [](const auto& pair) { return pair.second; };
  EXPECT_EQ(ConfigManagerExt::MaxBy(pairs, number)->first, "c");
  EXPECT_EQ(ConfigManagerExt::MinBy(pairs, number)->first, "d");
  const std::vector<const Vd_bgConfig*> none;
  EXPECT_FALSE(ConfigManagerExt::MaxBy(none, [](const auto* row) { return row->layer; }));
}

TEST(Vd_bgConfigUtil, CoversARectangleInSteps)
{
  Vd_bgConfig row;
  row.endingX = row.endingY = 2;
  // Both ends of the rectangle count. Steps of 2 and 1 up to 2 give x = 0, 2 and y = 0, 1, 2,
  // which makes six cells, with y running fastest. A step of 5 leaves just the starting cell. A
  // step of 0 would never get ahead, so it gives no cells, and neither does a missing second size.
  const std::pair<std::vector<int>, std::vector<Grid>> cases[] = {
      {{2, 1}, {{0, 0}, {0, 1}, {0, 2}, {2, 0}, {2, 1}, {2, 2}}},
      {{5, 5}, {{0, 0}}},
      {{0, 1}, {}},
      {{1}, {}}};
  for (const auto& [sizes, cells] : cases) {
    row.sizes = sizes;
    EXPECT_EQ(Vd_bgConfigUtil::grids(&row), cells);
  }
}

TEST(RecordExt, TakesASingleNamelessEntryForNone)
{
  using Ext = Vd_buildingConfigExt;
  Vd_buildingConfig row;
  EXPECT_FALSE(Ext::NotNullNorEmpty_limits(nullptr));
  // A row without any limits passes, and so do two nameless entries. It is the single nameless
  // entry that counts as none.
  EXPECT_TRUE(Ext::NotNullNorEmpty_limits(&row));
  row.limits = {{"", 4}};
  EXPECT_FALSE(Ext::NotNullNorEmpty_limits(&row));
  row.limits = {{"", 4}, {"", 5}};
  EXPECT_TRUE(Ext::NotNullNorEmpty_limits(&row));
}

TEST(UnLocker, AsksEveryCondition)
{
  int asked = 0;
  const auto never = [&](const Value&, const Value&) { return asked++, false; };
  UnLocker lock;
  // A lock without conditions is open.
  EXPECT_TRUE(lock.RunFormula());
  lock.Add(3, 3, &Formula::GEqual).Add(1, 1, never).Add(1, 1, never);
  EXPECT_FALSE(lock.RunFormula());
  // The first refusal doesn't end the check: the second condition is asked as well, so conditions
  // with side effects can rely on being called.
  EXPECT_EQ(asked, 2);
}

TEST(UnLocker, IsThereForScripts)
{
  LuaEnv lua;
  const std::pair<const char*, bool> cases[] = {
      {"game.Formula.NotEqual(3, 3)", false},
      {"game.Formula.NotEqual(3, 4)", true},
      {"game.Formula.Less(2.5, 3)", true},
      {"game.Formula.Greater('tulip', 'rose')", true},
      {"game.UnLocker.new():Add(7, 5, game.Formula.GEqual):RunFormula()", true},
      {"game.UnLocker.new():Add(7, 5, function(a, b) return a + b < 12 end):RunFormula()", false}};
  for (const auto& [expression, result] : cases) {
    lua.Run("result = " + std::string(expression), "test");
    // The fallback is the opposite of the expected result, so a script that leaves no bool behind
    // can't pass by accident.
    EXPECT_EQ(lua.global().Get("result").As<bool>(!result), result) << expression;
  }
  // A number and a text can't be compared. The script gets an error instead of false.
  EXPECT_THROW(lua.Run("game.Formula.Equal(3, 'three')", "test"), LuaError);
}

}  // namespace
