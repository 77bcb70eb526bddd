/*
 * Checks the packing of sheets, settings and texts into a package, and the loading of that package
 * by the game. Mistakes in the content don't throw; they collect in Problems with their file and
 * place, and the tests compare the whole list, so an extra message fails too. PackInto runs the
 * packer on a temporary folder, and Install builds on it to write a package and point the
 * application to it.
 */
#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "config/ConfigManager.h"
#include "config/InstalledTexts.h"
#include "config/SettingProxy.h"
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "config/data/items.h"
#include "config/data/texts.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"
#include "tests/TestFolder.h"
#include "tests/TestTime.h"
#include "tests/config/GameData.h"
#include "tools/pack/Content.h"
#include "tools/pack/Sheet.h"

namespace {

TEST(Sheet, BecomesATable)
{
  // The sheet mixes both kinds of line ends, has a row that stops after two cells, and ends in a
  // blank line that must not become a row.
  const TestFolder folder;
  Files::Write(folder / "a.tsv",
               "rotatable\tbuildingDefId\tlimits\tareas\n"
               "true\t28120001\t1:2;5:4\t2;3\r\n"
               "\t28120002\n\n");
  Problems problems;
  const auto table = Sheet::Read(folder / "a.tsv", &Table::Of<Vd_buildingConfig>, true, problems);
  ASSERT_TRUE(table) << problems.list().at(0);
  const auto rows = table->As<Vd_buildingConfig>();
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_TRUE(rows[0].rotatable);
  EXPECT_EQ(rows[0].areas, (std::vector<int>{2, 3}));
  // A semicolon separates entries and a colon the fields of one entry, so "1:2;5:4" has level "5"
  // and limit 4 as its second entry.
  EXPECT_EQ(rows[0].limits.at(1).level, "5");
  EXPECT_EQ(rows[0].limits.at(1).limit, 4);
  EXPECT_EQ(rows[1].buildingDefId, 28120002);
  // Cells that are missing at the end of a line leave their fields at the default.
  EXPECT_TRUE(rows[1].limits.empty());
}

TEST(Sheet, NamesTheLineOfAMistake)
{
  const TestFolder folder;
  const std::string file = folder / "a.tsv";
  const std::pair<const char*, const char*> cases[] = {
      {"buildingDefId\tsize\n1\t2", ":1: there is no column size"},
      {"type\ttype\n1\t2", ":1: two columns are called type"},
      {"buildingDefId\n1\n2\n1", ":4: 1 is there already, in line 2"},
      {"buildingDefId\n1\t2", ":2: more cells than columns"},
      {"buildingDefId\tlayer\n1\tx", ":2: layer: not a number: x"},
      {"buildingDefId\tmovable\n1\tyes", ":2: movable: neither true nor false: yes"},
      {"buildingDefId\tlimits\n1\t3", ":2: limits: 2 fields wanted, with \":\" between them: 3"},
  };
  for (const auto& [text, fault] : cases) {
    Files::Write(file, text);
    Problems problems;
    // A single mistake is enough to get no table at all.
    EXPECT_FALSE(Sheet::Read(file, &Table::Of<Vd_buildingConfig>, true, problems));
    EXPECT_EQ(problems.list(), std::vector<std::string>{file + fault});
  }
}

Problems PackInto(Package& package, const TestFolder& folder, const std::string& settings = "")
{
  for (const char* name : {"Connection", "DeviceProfiles", "Parameter", "TypeDefine"}) {
    Files::Write(folder / "content/settings/" + name + ".txt", "Id\tValue\nstring\tstring\n" + settings);
  }
  Problems problems;
  PackTables({folder / "content", folder / "made", ""}, package, problems);
  return problems;
}

TEST(GameData, HasAnIconForEachThing)
{
  const TestFolder folder;
  const std::string sheet = folder / "made/tables/Module_item_defConfig.tsv";
  Files::Write(sheet, "itemDefId\tresourceId\n40010001\t1\n40010002\t2\n");
  Files::Write(folder / "made/Atlas/icons.atlas",
               R"({"pixelsPerUnit":100,"pages":[{"scale":1,"texture":"icons.png"}],"images":[
               {"name":"i1","size":[8,8],"pivot":[0,0],"border":[0,0,0,0],"places":[[0,0,8,8,0,0]]}]})");
  Package package;
  const Problems problems = PackInto(package, folder);
  EXPECT_EQ(problems.list(), std::vector<std::string>{sheet + ":3: there is no icon i2"});
}

TEST(GameData, HasNoLessonThatLeadsNowhere)
{
  const TestFolder folder;
  // Columns of a step, and what is wrong in it: the method that it runs, its window, and what ends it.
  const std::pair<const char*, const char*> steps[] = {
      {"HasFlower\tShop\tOnClickThing\tOnSelect#true|$Pie.Eat#3@HasFlower", ""},
      {"EatPie", "there is no method EatPie"},
      {"\tShip", "there is no window Ship"},
      {"\t\tOnClickThings", "there is no touch OnClickThings"},
      {"\t\t\tOnClick|OnTap", "there is no touch OnTap"},
      {"\t\t\t$Pie.Eat@HasPie", "there is no method HasPie"},
  };
  // The loop writes the first three columns. The cells of a step start at additionalLogic, and a
  // leading tab skips a column that isn't tested.
  std::string sheet =
      "indexId\tguideGroup\tstep\tadditionalLogic\tendUIPanel\trelayOnBuildingBehaviour\tendBehaviour\n";
  std::vector<std::string> faults;
  for (int number = 1; const auto& [step, fault] : steps) {
    const std::string name = std::to_string(number++);
    sheet += name + "\t5\t" + name + "\t" + step + "\n";
    // The first step is valid and has an empty fault, so it adds nothing to the expected list. The
    // others are named by group and step, such as 5/2.
    if (*fault) faults.push_back(folder / "content/things/guide.tsv: 5/" + name + ": " + fault);
  }
  Files::Write(folder / "made/tables/Vd_game_guideConfig.tsv", sheet);
  // An empty layout is enough to make the window Shop known. There is none for Ship.
  Files::Write(folder / "content/layouts/views/Shop.xml", "");
  faults.push_back(folder / "content/settings/TypeDefine.txt:5: there is no step 5/9");
  Package package;
  EXPECT_EQ(PackInto(package, folder, "A_Step\t6\nA_Group\t5\nB_Group\t5\nB_Step\t9\n").list(), faults);
}

// Writes a package with one language and one text, and makes it the installed one. The texts are
// found by the form of the language, "en". ASSERT_TRUE needs a function that returns nothing, and
// its failure leaves this function but not the calling test.
void Install(const TestFolder& folder, const std::string& greeting)
{
  Files::Write(folder / "made/tables/Vd_game_languageConfig.tsv", "indexId\tform\tvalue\n41\ten\tEnglish\n");
  Files::Write(folder / "made/texts/en.tsv", "txtId\tvalue\nhello\t" + greeting + "\n");
  Package package;
  const Problems problems = PackInto(package, folder, "speed\t9\n");
  ASSERT_TRUE(problems.empty()) << problems.list().at(0);
  ASSERT_TRUE(package.Write(folder / "package"));
  Application::packageFolder = folder / "package";
  Application::dataFolder = folder / "data";
}

// Tests the whole way from the sheets that people write to the rows and texts in the game.
TEST(GameData, ArrivesInTheGame)
{
  const TestFolder folder;
  Install(folder, "Good morning");
  TestTime time;
  int called = 0;
  // The callback comes once the load has got far enough to go on, but before the new texts are in
  // use. That is why the id is still answered inside it, and the text after the time has passed.
  ConfigManager::Instance()->StartRoutine(ConfigManager::StartLoad([&] {
    called++;
    EXPECT_EQ(ConfigManager::GetLanguageTxt("hello"), "hello");
  }));
  time.Pass(1);
  EXPECT_EQ(called, 1);
  EXPECT_EQ(ConfigManager::GetLanguageTxt("hello"), "Good morning");
  // No sheet was written for this table, yet it arrives as a list.
  EXPECT_EQ(ConfigManager::FindTable("Verdania.Config.Vd_bgConfig").kind(), Value::Kind::List);
  EXPECT_TRUE(AppSettings::GameConfigConnections::GetInstance()->ReloadAll());
  // PackInto wrote this row into each of the four settings files.
  EXPECT_EQ(AppSettings::GameConfigConnections::GetInstance()->Get("speed")->Value, "9");
  Scene::Clear();
}

TEST(GameData, HasTheOldTextsUntilTheUpdateIsDone)
{
  const TestFolder folder;
  TestTime time;
  GameData().Use();  // no tables yet
  // Without a language table there is no first language to fall back on, so the choice is stored
  // beforehand.
  SettingProxy::Instance()->SetLanguageIndex(41);
  Install(folder, "Old");
  // Takes the texts of the installed package at once, without waiting for a routine.
  InstalledTexts::Load();
  EXPECT_EQ(ConfigManager::GetLanguageTxt("hello"), "Old");
  // Replaces the package in the same folder. The texts already in memory must stay in use until
  // the load is done, so the callback still sees "Old".
  Install(folder, "New");
  ConfigManager::Instance()->StartRoutine(
      ConfigManager::StartLoad([] { EXPECT_EQ(ConfigManager::GetLanguageTxt("hello"), "Old"); }));
  time.Pass(1);
  EXPECT_EQ(ConfigManager::GetLanguageTxt("hello"), "New");
  // The stored choice would outlive this test.
  Preferences::Delete("LANGUAGE");
  Scene::Clear();
}

}  // namespace
