/*
 * Checks how item ids are split and turned into names, how JSON replies become typed records, how
 * gain and cost texts become lists, and which login window is chosen. Names come from tables that
 * the test fills before it enters the town; the other tests work on literals. The login test
 * changes shared settings and preferences, and puts the window name and preference back at its
 * end.
 */
#include "common/ID.h"

#include <gtest/gtest.h>

#include "common/DataUtility.h"
#include "common/PlayerUtility.h"
#include "common/WindowName.h"
#include "config/AppSettings.h"
#include "platform/base/Json.h"
#include "platform/device/Preferences.h"
#include "tests/TestTown.h"

namespace {

constexpr int rose = 40010001, stand = 28120001;

TEST(ID, TellsKindAndPlaceOfAThing)
{
  // The digits carry the kind: 40010001 / 1000000 is 40, 40010001 / 10000 is 4001, and the
  // remainder of the latter is the order, 1.
  EXPECT_EQ(ID::ItemMainType(rose), 40);
  EXPECT_EQ(ID::ItemSubType(rose), 4001);
  EXPECT_EQ(ID::ItemOrder(rose), 1);
  for (const int type : {20, 22, 23}) EXPECT_TRUE(ID::CheckIsDecorate(type * 1000000 + 1)) << type;
  EXPECT_FALSE(ID::CheckIsDecorate(21010001));
}

TEST(ID, NamesThingsAndTheirPictures)
{
  TestTown town;
  Module_item_defConfig flower, shelf;
  flower.itemDefId = rose;
  flower.resourceId = "red";
  flower.name = "a rose";
  shelf.itemDefId = stand;
  // The place is filled from the flower shelf table, whose row gives 5 for this stand.
  shelf.description = "holds {0}";
  town.tables.Add<Module_item_defConfig>({flower, shelf});
  town.tables.Add<Vd_building_flowershelfConfig>({{stand, 5}});
  town.tables.Add<Vd_game_player_iconConfig>({{2, "player_icon_2"}});
  town.Enter();
  // Picture names are a letter and the resourceId, with the step behind an underscore. A negative
  // step adds no ending, and an unknown thing uses its number in place of a resourceId.
  EXPECT_EQ(ID::IIcon(rose), "ired");
  EXPECT_EQ(ID::AnimName(rose, 2), "ared_2");
  EXPECT_EQ(ID::AnimName(77, -1), "a77");  // of an unknown thing
  EXPECT_EQ(ID::ItemName(rose), "a rose");
  EXPECT_EQ(ID::ItemName(77), "");
  EXPECT_EQ(ID::ItemDescription(stand), "holds 5");
  EXPECT_EQ(ID::NPCResourceId(5), "5");
  EXPECT_EQ(PlayerUtility::ToPlayerIconStr(2), "player_icon_2");
  // An unknown number falls back to icon 0, although the table has no such row.
  EXPECT_EQ(PlayerUtility::ToPlayerIconStr(9), "player_icon_0");
  EXPECT_EQ(ID::ToCOCJoinTypeString(2), "coc_join_type_request");
  EXPECT_EQ(ID::ToCOCMemberOPString(99), "coc_member_op_99");
  EXPECT_EQ(ID::ToCOCJoinLevelLimitString(1), "COC_Join_Limit_EveryBody");
}

TEST(ID, DecodesEscapedLetters)
{
  const std::pair<const char*, const char*> cases[] = {
      {"plain \\ text", "plain \\ text"}, {"a\\u4e2db", "a中b"}, {"\\ud83c\\udf37", "🌷"},
      {"a\\u4e|db\\uzzzz", "ab"},         {"\\u4e2", "\\u4e2"},  {"花\\u0041", "花A"},
  };
  for (const auto& [text, decoded] : cases) EXPECT_EQ(ID::ParseUnicodeZhString(text), decoded) << text;
}

Value Reply(const char* text)
{
  // The parse result is dereferenced unchecked, so the text passed in must be valid JSON.
  return Value(std::make_shared<Json>(*Json::Parse(text)));
}

TEST(DataUtility, CopiesByTheNamesOfMembers)
{
  using Missions = Vo::MapOf<Vo::Mission>;
  // Members the record does not know, like new, are skipped, and a number written as text is still
  // read into userId.
  const auto missions = DataUtility::CopyDataStructure<Missions>(
      Reply(R"({"7":{"missionId":7,"new":[1]},"8":{"userId":"12"}})"));
  ASSERT_EQ(missions->size(), 2u);
  EXPECT_EQ((*missions->Get("7"))->missionId, 7);
  EXPECT_EQ((*missions->Get("8"))->userId, 12);
  EXPECT_EQ(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Value(std::string(R"({"level":3})")))->level,
            3);
  // A value that is neither JSON nor text gives an empty result, while a member of the wrong kind
  // throws. Callers have to handle both.
  EXPECT_FALSE(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Value(5)));
  for (const char* bad : {R"({"level":2.5})", R"({"level":null})", R"({"level":"x"})", R"({"level":[]})"}) {
    EXPECT_THROW(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Reply(bad)), RecordJson::Error) << bad;
  }
}

TEST(DataUtility, ListsGainsAndCosts)
{
  const auto gains = DataUtility::ConvertToEntityList(std::string(R"({"0721111000001":50})"));
  ASSERT_EQ(gains.size(), 1u);
  // The id is the last eight digits of the key, and the member's value is the count.
  EXPECT_EQ(gains[0].itemDefId, 11000001);
  EXPECT_EQ(gains[0].count, 50);
  EXPECT_TRUE(DataUtility::ConvertToEntityList(std::string()).empty());
  Vd_building_upgradeConfig step;
  step.upgradeItemId_1 = "7400141020001";
  // -1 stands for no item, so only the first of the two is listed.
  step.upgradeItemId_2 = "-1";
  EXPECT_EQ(DataUtility::ConvertToEntityList(&step).size(), 1u);
}

TEST(WindowName, OfTheLoginDependsOnTheSettings)
{
  const auto useAccounts = [](const char* flag) {
    AppSettings::GameConfigParameters::GetInstance()->ReloadAllWithString(
        std::string("Id\tValue\n\nsdkLogin\t") + flag);
  };
  useAccounts("1");
  EXPECT_EQ(WindowName::SLoginPanel(), "LoginPanel");
  WindowName::SetSLoginPanel("Other");
  EXPECT_EQ(WindowName::SLoginPanel(), "Other");
  // The stored preference wins over the name that was set, but both count only while sdkLogin is
  // 1; with 0 the answer is LoginPanelNoSDK despite them.
  Preferences::SetText("GMUI_SDK_DATA", "Chosen");
  EXPECT_EQ(WindowName::SLoginPanel(), "Chosen");
  useAccounts("0");
  EXPECT_EQ(WindowName::SLoginPanel(), "LoginPanelNoSDK");
  Preferences::Delete("GMUI_SDK_DATA");
  WindowName::SetSLoginPanel("LoginPanel");
}

}  // namespace
