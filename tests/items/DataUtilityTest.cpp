/*
 * Checks how JSON turns into typed records and into lists of gains and costs. `Reply` wraps parsed
 * JSON in a value, and `CopyDataStructure` fills the members of a record from it by their names.
 * Several ways to write the same value are accepted, but one that does not fit its member throws.
 */
#include "config/data/buildings.h"
#include "items/town/DataUtility.h"
#include "net/records/orders.h"
#include "net/records/profile.h"

#include <gtest/gtest.h>

#include "net/records/GameInitData.h"
#include "platform/base/Json.h"
#include "platform/lua/LuaEnv.h"

namespace {

Value Reply(const char* text)
{
  // The result of parsing is used at once, so the text must be valid JSON. The bad cases below are
  // valid too and only have the wrong kind of value.
  return Value(std::make_shared<Json>(*Json::Parse(text)));
}

TEST(DataUtility, CopiesByTheNamesOfMembers)
{
  using Missions = Vo::MapOf<Vo::Mission>;
  // The number of key 8 is written as text and is still read as 12.
  const auto missions = DataUtility::CopyDataStructure<Missions>(
      Reply(R"({"7":{"missionId":7,"new":[1]},"8":{"userId":"12"},"9":null})"));
  ASSERT_EQ(missions->size(), 2u) << "a key without a record is left out";
  EXPECT_EQ((*missions->Get("7"))->missionId, 7);
  EXPECT_EQ((*missions->Get("8"))->userId, 12);
  // A plain text is parsed as JSON first.
  EXPECT_EQ(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Value(std::string(R"({"level":3})")))->level,
            3);
  // A value that is neither JSON nor text gives an empty pointer and does not throw.
  EXPECT_FALSE(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Value(5)));
  // A whole number cannot be read from a fraction, a null, a word or a list.
  for (const char* bad : {R"({"level":2.5})", R"({"level":null})", R"({"level":"x"})", R"({"level":[]})"}) {
    EXPECT_THROW(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Reply(bad)), RecordJson::Error) << bad;
  }
}

TEST(DataUtility, GivesScriptsAWholeTown)
{
  LuaEnv lua;
  // The script leaves the level in a global variable, where the test can read it.
  lua.Run(R"(local town = game.DataUtility.GameInitAckCopyDataStructure('{"profile":{"level":3}}')
    level = town.profile.level)",
          "test");
  EXPECT_EQ(lua.global().Get("level").As<int>(), 3);
}

// Servers write some values in different forms.
TEST(DataUtility, TakesFlagsTextsAndEmptyRecordsInOtherForms)
{
  const std::pair<const char*, bool> flags[] = {{"true", true},   {"1", true},  {"\"1\"", true},
                                                {"false", false}, {"0", false}, {"\"\"", false}};
  for (const auto& [flag, isDone] : flags) {
    const auto building = DataUtility::CopyDataStructure<Vo::Building>(
        Reply((std::string(R"({"cutRibbon":)") + flag + "}").c_str()));
    EXPECT_EQ(building->cutRibbon, isDone) << flag;
  }
  // A flag must be clearly on or off, so null, 0.5 and a word throw.
  for (const char* bad : {R"({"cutRibbon":null})", R"({"cutRibbon":0.5})", R"({"cutRibbon":"yes"})"}) {
    EXPECT_THROW(DataUtility::CopyDataStructure<Vo::Building>(Reply(bad)), RecordJson::Error) << bad;
  }
  // A text member also takes other kinds of values: a number keeps its digits, and an object
  // becomes its own JSON.
  const std::pair<const char*, const char*> texts[] = {
      {"\"Robin\"", "Robin"}, {"null", ""},     {"7", "7"},
      {"2.5", "2.5"},         {"true", "true"}, {R"({"a":[1]})", R"({"a":[1]})"}};
  for (const auto& [text, read] : texts) {
    const auto letter = DataUtility::CopyDataStructure<Vo::MailUnread>(
        Reply((std::string(R"({"content":)") + text + "}").c_str()));
    EXPECT_EQ(letter->content, read) << text;
  }
  // An empty list stands for an empty record, so `reviveUser` exists with its defaults and
  // `fruitCount` is still read. A list with something in it is no record.
  const auto tree = DataUtility::CopyDataStructure<Vo::Tree>(Reply(R"({"reviveUser":[],"fruitCount":3})"));
  EXPECT_EQ(tree->reviveUser->userId, 0);
  EXPECT_EQ(tree->fruitCount, 3);
  EXPECT_THROW(DataUtility::CopyDataStructure<Vo::Tree>(Reply(R"({"reviveUser":[1]})")), RecordJson::Error);
}

TEST(DataUtility, ListsGainsAndCosts)
{
  const auto gains = DataUtility::ConvertToEntityList(std::string(R"({"0721111000001":50})"));
  ASSERT_EQ(gains.size(), 1u);
  // The last eight digits of the key are the item, and the value is the count.
  EXPECT_EQ(gains[0].itemDefId, 11000001);
  EXPECT_EQ(gains[0].count, 50);
  EXPECT_TRUE(DataUtility::ConvertToEntityList(std::string()).empty());
  Vd_building_upgradeConfig step;
  step.upgradeItemId_1 = "7400141020001";
  step.upgradeItemId_2 = "-1";
  // The slot with -1 is left out, so one cost remains of two.
  EXPECT_EQ(DataUtility::ConvertToEntityList(&step).size(), 1u);
}

}  // namespace
