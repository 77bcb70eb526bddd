/*
 * Checks that the player's bar shows level, experience, coins and gems and keeps up with changes.
 * The fixture enters a town, gives the bar its labels and progress bar, and only then refreshes
 * it, since the refresh writes into them. Later changes reach the bar through the player's data,
 * direct calls or broadcast news.
 */
#include <gtest/gtest.h>

#include "config/data/player.h"
#include "core/news/Messenger.h"
#include "hud/UserInfoMainUI.h"
#include "platform/scene/Scene.h"
#include "session/Sync.h"
#include "tests/TestTown.h"

namespace {

class PlayerBarTest : public testing::Test {
 protected:
  PlayerBarTest()
  {
    town.tables.Add<Module_profile_levelConfig>({{1, 0}, {2, 24}, {3, 100}, {4, 9999}});
    town.ack.profile->token = 200;
    town.ack.profilePayment->money = 30;
    town.Enter();
    bar = Object::New("bar")->Add<UserInfoMainUI>();
    for (auto* label : {&bar->LBLevel, &bar->m_LBExp, &bar->LBToken, &bar->LBGem})
      *label = Object::New("label", bar->object())->Add<Label>();
    bar->m_ExpRoot = Object::New("experience", bar->object());
    bar->PBExp = Object::New("progress", bar->object())->Add<ProgressBar>();
    bar->RefreshUser(GameMode::Self);
  }
  void ReachExp(int exp)
  {
    UserExpChangedData data;
    data.newExp = exp;
    data.newLevel = player->GetLevelByExp(exp);
    // For 43 the level is 2, since 24 is passed and 100 is not. The next limit is then the 100 of
    // row 3.
    data.newNextLevelExp = player->GetMaxExp(data.newLevel + 1);
    data.refreshMainUI = true;
    data.checkLevelUpUI = false;
    player->OnUserExpChangedCallback(data);
  }
  std::string Shown() const
  {
    return bar->LBLevel->text() + " " + bar->m_LBExp->text() + " " + bar->LBToken->text() + " " +
           bar->LBGem->text();
  }

  TestTown town;
  UserDataManager* player = UserDataManager::Instance();
  Ref<UserInfoMainUI> bar;
};

TEST_F(PlayerBarTest, FollowsThePlayer)
{
  EXPECT_EQ(Shown(), "1 0/24 200 30");
  ReachExp(43);
  player->AddCurrency(static_cast<int>(ItemType::Token), -50, false);
  player->AddCurrency(static_cast<int>(ItemType::Gem), 5, false);
  // Experience counts from the start of the level: 43 - 24 = 19 of 100 - 24 = 76, a quarter of the
  // bar.
  EXPECT_EQ(Shown(), "2 19/76 150 35");
  EXPECT_FLOAT_EQ(bar->PBExp->value(), 0.25f);

  // A lower level or less experience than the bar already shows must not turn it back.
  bar->SetLevel(1);
  bar->SetExp(3, 24, 0);
  EXPECT_EQ(Shown(), "2 19/76 150 35") << "late news";
  // The level is now 60 - 24 = 36 long, and 90 - 24 = 66 is cut to that.
  bar->SetExp(90, 60, 24);
  EXPECT_EQ(Shown(), "2 36/36 150 35") << "an update has made the level shorter";
  // 1043 gives level 3, which counts as the highest although a row for 4 follows.
  ReachExp(1043);
  EXPECT_FALSE(bar->m_ExpRoot->activeSelf()) << "the highest level needs nothing more";
  EXPECT_EQ(bar->PBExp->value(), 1);
}

TEST_F(PlayerBarTest, MarksWhatTheServerKnowsOtherwise)
{
  const Color brown{0.3f, 0.2f, 0.1f, 1};
  // This colour must come back once the coins agree again.
  bar->LBToken->color = brown;
  Scene::Step();
  Messenger::Broadcast(SyncProxy::COIN_DIFFERENT);
  EXPECT_EQ(bar->LBToken->color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(bar->LBGem->color, Color());
  Messenger::Broadcast(SyncProxy::COIN_UNANIMOUS);
  EXPECT_EQ(bar->LBToken->color, brown);
}

}  // namespace
