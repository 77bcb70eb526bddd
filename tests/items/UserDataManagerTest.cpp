/*
 * Checks the player's experience, levels, currencies and profile, and what the manager tells its
 * listeners about them. The fixture enters a town with a small level table and registers callbacks
 * that write each change into one string, so a test can compare the changes and their order at
 * once. The manager is a singleton, so the fixture also takes its callbacks and the shared answer
 * away again.
 */
#include "config/data/player.h"
#include "items/town/UserDataManager.h"
#include "net/records/profile.h"

#include <gtest/gtest.h>

#include "config/AppSettings.h"
#include "core/time/ServerTime.h"
#include "session/DataManager.h"
#include "tests/TestTown.h"

namespace {

constexpr int coins = static_cast<int>(ItemType::Token), gems = static_cast<int>(ItemType::Gem),
              guildExp = static_cast<int>(ItemType::CocExp),
              guildMoney = static_cast<int>(ItemType::CocMoney);

// The player can reach levels 1 to 3. The last row only has the end of level 3.
class UserDataManagerTest : public testing::Test {
 protected:
  // Enter() reads town.ack, so the ack may only be moved to DataManager afterwards. From then on
  // the tests reach it through DataManager.
  UserDataManagerTest()
  {
    town.tables.Add<Module_profile_levelConfig>({{1, 0}, {2, 100}, {3, 300}, {4, 600}});
    town.ack.profile->token = 80;
    town.Enter();
    DataManager::Instance()->_ = std::make_shared<GameInitAck>(std::move(town.ack));
    player->OnUserLevelChangedCallback = [this](const UserLevelChangedData& data) {
      told += std::to_string(data.oldLevel) + ">" + std::to_string(data.newLevel) + " ";
    };
    player->OnUserExpChangedCallback = [this](const UserExpChangedData& data) {
      told += std::to_string(data.oldExp) + "-" + std::to_string(data.newExp) + " ";
    };
    player->OnCurrencyChangedCallback = [this](const UserCurrencyChangedData& data) {
      told += std::to_string(data.type) + ": " + std::to_string(data.oldCount) + "-" +
              std::to_string(data.newCount) + " ";
    };
  }
  // The callbacks hold `this` and the manager outlives the fixture, so a later change would
  // otherwise write into a destroyed string.
  ~UserDataManagerTest() override
  {
    player->ClearCallback();
    DataManager::Instance()->_ = nullptr;
  }

  TestTown town;
  UserDataManager* player = UserDataManager::Instance();
  std::string told;
};

TEST_F(UserDataManagerTest, FollowsTheLevelTable)
{
  EXPECT_EQ(player->GetMaxLevel(), 3);
  // A level starts exactly at its number: 99 is still level 1, 100 is level 2. 600 and more stay
  // at 3, as the fourth row is no level to reach.
  const std::pair<int, int> levels[] = {{0, 1}, {99, 1}, {100, 2}, {299, 2}, {600, 3}, {9999, 3}};
  for (const auto& [exp, level] : levels) EXPECT_EQ(player->GetLevelByExp(exp), level) << exp;
  // This is the experience at which a level starts. Levels below the table give 0 and those above
  // it the 300 of the last level.
  const std::pair<int, int> needs[] = {{-1, 0}, {0, 0}, {1, 0}, {2, 100}, {3, 300}, {9, 300}};
  for (const auto& [level, exp] : needs) EXPECT_EQ(player->GetMaxExp(level), exp) << level;
}

TEST_F(UserDataManagerTest, TellsEachLevelOnTheWay)
{
  player->AddUserExp(0, false);
  player->AddUserExp(350, false);
  // Adding 0 told nothing. 350 passes 100 and 300, and each level is told on its own before the
  // experience.
  EXPECT_EQ(told, "1>2 2>3 0-350 ");
  player->AddUserExp(1000, false);
  EXPECT_EQ(player->user->level, 3);
  told.clear();
  player->SetUserExp(150);
  // Setting starts over from level 0 and climbs to the level of 150, even though the player was at
  // level 3.
  EXPECT_EQ(told, "0>1 1>2 1350-150 ");
}

TEST_F(UserDataManagerTest, KeepsQuietAboutExperienceAwayFromHome)
{
  // Without the answer of the server the callbacks stay silent, but 120 still raises the level to
  // 2.
  DataManager::Instance()->_ = nullptr;
  player->AddUserExp(120, false);
  EXPECT_EQ(told, "");
  EXPECT_EQ(player->user->level, 2);
}

TEST_F(UserDataManagerTest, KeepsTheCurrencies)
{
  player->AddCurrency(coins, 0, false);
  EXPECT_EQ(told, "");
  player->AddCurrency(coins, -50, false);
  player->SetCurrency(guildMoney, 9);
  player->AddCurrency(gems, 3, false);
  // Each entry starts with the number of the currency. The coins began with the 80 of the profile.
  EXPECT_EQ(told, "11000001: 80-30 18000001: 0-9 10000001: 0-3 ");
  EXPECT_TRUE(player->CheckEnoughCurrency(coins, 30));
  EXPECT_FALSE(player->CheckEnoughCurrency(coins, 31));
  // An unknown currency isn't even enough for 0.
  EXPECT_FALSE(player->CheckEnoughCurrency(12345678, 0));
  told.clear();
  player->SetCurrency(guildExp, 70);  // doesn't change the guild's money
  EXPECT_EQ(player->cocMoney, 9);
  // Where even 0 isn't covered, the count reads as -1 before and after the change, and the change
  // is told all the same.
  if (!player->CheckEnoughCurrency(guildExp, 0)) {
    told.clear();
    player->AddCurrency(guildExp, 5, false);
    EXPECT_EQ(told, "16000001: -1--1 ");
  }
}

TEST_F(UserDataManagerTest, CountsWateredTreesAnewEachDay)
{
  // Noon in UTC, which the offset of 0 makes the local time too, so one day later is surely
  // another date.
  constexpr int noon = 1'700'049'600, day = 86400;
  ServerTime::Instance()->SettimezoneOffset(0);
  ServerTime::Instance()->SetServerSecond(noon);
  AssistantInfo watered;
  watered.CountOne();
  watered.CountOne();
  EXPECT_EQ(watered.Today(), 2);
  ServerTime::Instance()->SetServerSecond(noon + day);
  EXPECT_EQ(watered.Today(), 0);
  watered.CountOne();
  EXPECT_EQ(watered.Today(), 1);
}

TEST_F(UserDataManagerTest, ReadsTheProfileOfATown)
{
  // Gives the entry names the numbers under which the profile list below holds them, one pair to a
  // line with a tab between.
  AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
      "TypeName\tValue\n\nUSER_INFO_TYPE_TOWN_NAME\t213\nUSER_INFO_TYPE_COC_TOKEN\t207\n69\t69\n"
      "USER_INFO_TYPE_HEAD_IMG_ID\t211\nUSER_INFO_TYPE_WATER_COUNT\t222");
  const std::pair<const char*, const char*> entries[] = {
      {"213", R"("\u82b1 Hill")"}, {"207", "\"12\""}, {"69", "4"}, {"211", "3"}, {"222", R"({"count":2})"}};
  GameInitAck& ack = *DataManager::Instance()->_;
  for (const auto& [key, info] : entries) {
    ack.profileInfoList[key] = std::make_shared<Vo::ModuleProfileInfo>();
    ack.profileInfoList[key]->info = info;
  }
  ack.townName = "\"Hill\"";
  player->Init(ack);
  EXPECT_EQ(player->verdaniaInfo->info, "花 Hill");
  EXPECT_EQ(player->cocMoney, 12);
  EXPECT_EQ(player->coupon, 4);
  EXPECT_EQ(player->personalInfo.nickName, "Hill");
  EXPECT_EQ(player->personalInfo.playerIconId, 3);
  EXPECT_EQ(player->personalInfo.AssistantInfo.count, 2);
  // Init has to reset what an earlier answer left, or the old 12 and the old name would remain.
  ack.profileInfoList.clear();  // the server may send nothing of this
  player->Init(ack);
  EXPECT_EQ(player->verdaniaInfo->info, "");
  EXPECT_EQ(player->cocMoney, 0);
}

}  // namespace
