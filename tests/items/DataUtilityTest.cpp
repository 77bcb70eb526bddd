#include "config/data/buildings.h"
#include "items/town/DataUtility.h"
#include "net/records/orders.h"
#include "net/records/profile.h"

#include <gtest/gtest.h>

#include "net/records/GameInitData.h"
#include "platform/base/Json.h"

namespace {

Value Reply(const char* text)
{
  return Value(std::make_shared<Json>(*Json::Parse(text)));
}

TEST(DataUtility, CopiesByTheNamesOfMembers)
{
  using Missions = Vo::MapOf<Vo::Mission>;
  const auto missions = DataUtility::CopyDataStructure<Missions>(
      Reply(R"({"7":{"missionId":7,"new":[1]},"8":{"userId":"12"}})"));
  ASSERT_EQ(missions->size(), 2u);
  EXPECT_EQ((*missions->Get("7"))->missionId, 7);
  EXPECT_EQ((*missions->Get("8"))->userId, 12);
  EXPECT_EQ(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Value(std::string(R"({"level":3})")))->level,
            3);
  EXPECT_FALSE(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Value(5)));
  for (const char* bad : {R"({"level":2.5})", R"({"level":null})", R"({"level":"x"})", R"({"level":[]})"}) {
    EXPECT_THROW(DataUtility::CopyDataStructure<Vo::ModuleProfile>(Reply(bad)), RecordJson::Error) << bad;
  }
}

TEST(DataUtility, ListsGainsAndCosts)
{
  const auto gains = DataUtility::ConvertToEntityList(std::string(R"({"0721111000001":50})"));
  ASSERT_EQ(gains.size(), 1u);
  EXPECT_EQ(gains[0].itemDefId, 11000001);
  EXPECT_EQ(gains[0].count, 50);
  EXPECT_TRUE(DataUtility::ConvertToEntityList(std::string()).empty());
  Vd_building_upgradeConfig step;
  step.upgradeItemId_1 = "7400141020001";
  step.upgradeItemId_2 = "-1";
  EXPECT_EQ(DataUtility::ConvertToEntityList(&step).size(), 1u);
}

}  // namespace
