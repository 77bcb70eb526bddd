/*
 * Checks what can be read from the number of an item: its kind and place, the names of its
 * pictures, and its texts from the config tables. Unknown numbers are tried along with known ones,
 * as each lookup has its own fallback. The last test covers the decoding of escaped letters.
 */
#include "config/data/buildings.h"
#include "config/data/items.h"
#include "config/data/player.h"
#include "items/goods/ID.h"

#include <gtest/gtest.h>

#include "items/town/PlayerUtility.h"
#include "tests/TestTown.h"

namespace {

constexpr int tulip = 40010001, stand = 28120001;

TEST(ID, TellsKindAndPlaceOfAThing)
{
  // 40010001 splits by its digits: the first two give 40, the first four 4001 and the last four 1.
  EXPECT_EQ(ID::ItemMainType(tulip), 40);
  EXPECT_EQ(ID::ItemSubType(tulip), 4001);
  EXPECT_EQ(ID::ItemOrder(tulip), 1);
  for (const int type : {20, 22, 23}) EXPECT_TRUE(ID::CheckIsDecorate(type * 1000000 + 1)) << type;
  EXPECT_FALSE(ID::CheckIsDecorate(21010001));
}

TEST(ID, NamesThingsAndTheirPictures)
{
  TestTown town;
  Module_item_defConfig flower, shelf;
  flower.itemDefId = tulip;
  flower.resourceId = "red";
  flower.name = "a tulip";
  shelf.itemDefId = stand;
  shelf.description = "holds {0}";
  town.tables.Add<Module_item_defConfig>({flower, shelf});
  town.tables.Add<Vd_building_flowershelfConfig>({{stand, 5}});
  town.tables.Add<Vd_game_player_iconConfig>({{2, "player_icon_2"}});
  town.Enter();
  EXPECT_EQ(ID::IIcon(tulip), "ired");
  EXPECT_EQ(ID::AnimName(tulip, 2), "ared_2");
  // Without a row the number itself takes the place of the resource, and -1 adds no suffix.
  EXPECT_EQ(ID::AnimName(77, -1), "a77");  // for an unknown thing
  EXPECT_EQ(ID::ItemName(tulip), "a tulip");
  EXPECT_EQ(ID::ItemName(77), "");
  EXPECT_EQ(ID::ItemDescription(stand), "holds 5");
  EXPECT_EQ(ID::NPCResourceId(5), "5");
  // Icon 3 has no row and adds nothing, while PlayerUtility below falls back to icon 0.
  EXPECT_EQ(ID::ToHeadIcon(2) + ID::ToHeadIcon(3), "player_icon_2");
  EXPECT_EQ(PlayerUtility::ToPlayerIconStr(2), "player_icon_2");
  EXPECT_EQ(PlayerUtility::ToPlayerIconStr(9), "player_icon_0");
  EXPECT_EQ(ID::ToCOCJoinTypeString(2), "coc_join_type_request");
  EXPECT_EQ(ID::ToCOCJoinTypeString(9), "coc_join_type_9");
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

}  // namespace
