// Gains fly to the player's bar and are added when they arrive.

#include <algorithm>

#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "hud/UserInfoMainUI.h"
#include "items/town/UserDataManager.h"
#include "platform/scene/Scene.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "ui/tips/ItemInfoTipUI.h"

namespace {

using namespace Ids;

// Each test starts with Robin logged in and the bar found. The tests compare what the bar shows
// with the gains given to the player's data, which may still be on their way.
class GainsStory : public Play {
 protected:
  void SetUp() override
  {
    game.exceptions = {""};  // the server doesn't know these gains
    ASSERT_TRUE(game.LogIn("Robin"));
    bar = Scene::Find("UI Root/GameMainUI/TopLeftAnchor")->Get<UserInfoMainUI>();
  }
  // Level, coins and gems as the labels show them, such as "1, 200, 30".
  std::string Shown() const
  {
    return bar->LBLevel->text() + ", " + bar->LBToken->text() + ", " + bar->LBGem->text();
  }

  UserDataManager* player = UserDataManager::Instance();
  const Vec3 place{160, 60, 0};  // in pixels of the small screen
  Ref<UserInfoMainUI> bar;
};

// The two coin gains start 0.3 seconds apart, so the bar must pass through 205 before it reaches
// 212. It mustn't change while everything is still in the air.
TEST_F(GainsStory, CountsWhatHasLanded)
{
  const std::string before = Shown();
  EXPECT_EQ(before, "1, 200, 30");
  player->AddCurrency(coins, 5, true, place);
  game.Rest(0.3);
  player->AddCurrency(coins, 7, true, place);
  player->AddCurrency(gems, 2, true, place);
  player->AddUserExp(30, true, place, true, false);
  EXPECT_EQ(Shown(), before);
  game.Rest(0.2);
  EXPECT_TRUE(game.TakePicture("gains"));
  EXPECT_TRUE(game.Until([&] { return bar->LBToken->text() == "205"; }));
  EXPECT_TRUE(game.Until([&] { return Shown() == "2, 212, 32"; }));
}

// The bar closes and opens again while 5 coins are flying. If it opened with 205 and the landing
// were added too, it would end at 210.
TEST_F(GainsStory, CountsOnceWhenTheScreenOpensMeanwhile)
{
  player->AddCurrency(coins, 5, true, place);
  game.Rest(0.2);
  KelEngine::UI::UIModule::Instance()->CloseWindow("GameMainUI");
  game.Rest(0.2);
  KelEngine::UI::UIModule::Instance()->GetWindow("GameMainUI")->Open();
  EXPECT_EQ(bar->LBToken->text(), "200");
  game.Rest(5);
  EXPECT_EQ(bar->LBToken->text(), "205");
}

// None of Robin's nine gains of 700 may land in Rose's town, where the bar must stay at her own 50
// coins.
TEST_F(GainsStory, EndsWithTheTown)
{
  server.Begin("Rose", {.items = {{coins, 50}}});
  for (int i = 0; i < 9; i++) player->AddCurrency(coins, 700, true, place);
  game.Rest(0.1);
  DataManager::Instance()->ReturnBackToLogin("", "", false);
  ASSERT_TRUE(game.Until(&Game::IsLoginOpen));
  EXPECT_TRUE(game.TakePicture("gains at the login"));
  ASSERT_TRUE(game.LogIn("Rose"));
  game.Rest(5);
  // Read by path, because bar was found in Robin's town.
  EXPECT_EQ(Game::Read("UI Root/GameMainUI/TopLeftAnchor/Coins"), "50");
}

TEST_F(GainsStory, TakesCostsAtOnce)
{
  const auto sounds = SoundFX::Instance()->object()->Get<AudioSource>();
  // Waits for silence, so that the sound heard after the cost can only come from the cost.
  ASSERT_TRUE(game.Until([&] { return !sounds->isPlaying(); }));
  player->AddCurrency(gems, -4, true, place);
  EXPECT_TRUE(sounds->isPlaying());
  EXPECT_EQ(Shown(), "1, 200, 26");
  // Takes away the place where coins land and keeps it, to put it back at the end. The checks
  // between don't stop the test, so that line is reached even when they fail.
  const Ref<Object> landing = std::exchange(bar->m_GOTokenAnimRoot, {});
  player->AddCurrency(coins, 5, true, place);
  game.Rest(5);
  EXPECT_EQ(Shown(), "1, 200, 26") << "nowhere to land";
  bar->m_GOTokenAnimRoot = landing;
}

TEST_F(GainsStory, TellsWhatTheCoinsAreWhileTheyAreHeld)
{
  ASSERT_TRUE(game.Press("UI Root/GameMainUI/TopLeftAnchor/Coins/Icon"));
  // Tips of earlier tests are still there, but hidden.
  const auto tells = [](const auto& tip) {
    return tip->object()->activeInScene() &&
           tip->object()->Find("Name")->template Get<Label>()->text() == "Coin";
  };
  // Doesn't stop the test on failure, so the finger is lifted in any case.
  EXPECT_TRUE(game.Until([&] { return std::ranges::any_of(Scene::FindComponents<ItemInfoTipUI>(), tells); }));
  game.Lift();
}

}  // namespace
