// The tools of developers, behind their switches.

#include "accounts/DIDAZIziz.h"
#include "developer/TestAutoOpen.h"
#include "developer/TestPay.h"
#include "engine/windows/UIModule.h"
#include "items/town/BlockProxy.h"
#include "platform/input/Input.h"
#include "platform/widgets/InputField.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/play/game/WithSetting.h"

namespace {

using KelEngine::UI::UIModule;
using DeveloperStory = Play;

TEST_F(DeveloperStory, OpensThePaymentPanelByFiveQuickTaps)
{
  ASSERT_TRUE(game.LogIn("Robin", Start()));
  TestPay::CreateTest();
  game.Rest(0.2);
  EXPECT_FALSE(Scene::FindComponent<TestPay>()) << "the switch is off";
  // With the switch off, the component must take away only itself. It sits on an object of the
  // test here, so the checks can tell its removal from that of its host.
  const Ref<Object> other = Object::New("Other");
  other->Add<TestPay>();
  game.Rest(0.2);
  ASSERT_TRUE(other) << "it isn't the panel's own object";
  EXPECT_FALSE(other->Get<TestPay>());
  other->Destroy();
  const WithSetting debugging("SDKConfigDebugMode");
  TestPay::CreateTest();
  game.Rest(0.2);
  // Each tap takes two frames, one with the finger down and one with it lifted. Without the step
  // in between, no frame would see the press.
  const auto tap = [](int times) {
    for (int i = 0; i < times; i++) {
      Input::Put(0, Vec2(160, 170));
      Scene::Step();
      Input::Put(0, {});
      Scene::Step();
    }
  };
  const auto isOpen = [] { return Scene::Find("UI Root/TestPay Window"); };
  // These are eight taps, but the pause splits them into four and four, and the count starts anew.
  // The single tap after them is the fifth of the second group and opens the window.
  tap(4);
  game.Rest(0.5);
  tap(4);
  EXPECT_FALSE(isOpen());
  tap(1);
  ASSERT_TRUE(isOpen());
  game.Rest(0.2);
  const std::string last = "UI Root/TestPay Window/List/shop_pack_spring | pack_spring";
  ASSERT_TRUE(game.Drag({"UI Root/TestPay Window/List/shop_gems_2 | gems_2", Vec2(640, 560)}, 0.5));
  game.Rest(2);
  EXPECT_TRUE(Game::TakePicture("test pay"));
  ASSERT_TRUE(game.Tap(last));
  ASSERT_TRUE(game.Tap("UI Root/TestPay Window/Close Pay Test"));
  game.Rest(0.2);
  EXPECT_FALSE(isOpen());
  // Closing the window leaves the component alive, so five more taps open it again. DestroyTest
  // then ends both.
  tap(5);
  EXPECT_TRUE(isOpen());
  TestPay::DestroyTest(Scene::FindComponent<TestPay>().get());
  game.Rest(0.2);
  EXPECT_FALSE(isOpen());
}

TEST_F(DeveloperStory, OpensAllLandOneAfterAnother)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 10, .items = {{Ids::coins, 90000}, {Ids::gems, 50000}}}));
  game.Rest(2);
  // Counts the land that could be bought right now. Opening one piece can bring its successor into
  // this count, so zero at the end means that the whole chain within reach is open.
  const auto forSale = [] {
    return BlockProxy::Instance()
        ->GetAll([](const BlockInfo& block) {
          return !block.bUnlock && block.isPreBlockUnlock() && block.isReachLevel() &&
                 block.blockConfig->blockType == static_cast<int>(BlockType::OutSize);
        })
        .size();
  };
  ASSERT_GT(forSale(), 1u);
  TestAutoOpen::OneKeyOpen();
  // Between two pieces of land no window is open for a moment.
  int quiet = 0;
  // Counts the seconds in a row without the window: open, shut, open, shut, shut, shut gives 0, 1,
  // 0, 1, 2, 3. If the 120 seconds run out first, the number stays below 3 and the check after the
  // loop fails.
  for (int second = 0; second < 120 && quiet < 3; second++) {
    game.Rest(1);
    quiet = UIModule::Instance()->IsOpen("LevelUnlockUI") ? 0 : quiet + 1;
  }
  EXPECT_EQ(quiet, 3);
  EXPECT_EQ(forSale(), 0u);
  EXPECT_TRUE(DataManager::IsGameLoggedIn) << "the server agreed to everything";
}

// The console gives only what the server allows.
TEST_F(DeveloperStory, GivesByTheConsole)
{
  const std::string window = "UI Root/GMUI/", gift = window + "Left/Gems/",
                    entry = "UI Root/GameMainUI/TopRightAnchor/Developer";
  const WithSetting console("GmEnable");
  ASSERT_TRUE(game.LogIn("Robin", {.items = {{Ids::gems, 10}}}));
  ASSERT_TRUE(game.Tap(entry));
  ASSERT_TRUE(game.Tap(gift + "Slot"));
  Game::Type("5");
  ASSERT_TRUE(game.Tap(gift + "Button"));
  game.Rest(1);
  EXPECT_EQ(Gems(), 10) << "the server refuses";

  server.AllowGrants();
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(game.Tap(entry));
  ASSERT_TRUE(game.Tap(gift + "Button")) << "the window still has the number";
  game.Rest(3);
  // 10 + 5: the refused try has left nothing behind.
  EXPECT_EQ(Gems(), 15);
  ASSERT_TRUE(game.Tap(window + "Right/PostRates"));
  game.Rest(0.5);
  EXPECT_TRUE(Game::TakePicture("console"));
}

}  // namespace
