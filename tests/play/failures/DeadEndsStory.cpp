// Something fails once. The player must always be able to go on.

#include "engine/messages/GlobalBubble.h"
#include "engine/windows/PopupProxy.h"
#include "engine/windows/UIModule.h"
#include "hud/UserLevelUpRewardUI.h"
#include "session/DataManager.h"
#include "tests/play/game/Broken.h"
#include "tests/play/game/Play.h"

namespace {

using KelEngine::UI::UIModule;

class DeadEndsStory : public Play {
 protected:
  static bool IsOpen(const char* window) { return UIModule::Instance()->IsOpen(window); }
};

TEST_F(DeadEndsStory, LoginsThatCantBeRead)
{
  // Goes through the login by hand, as `LogIn` expects to arrive in the town and these attempts
  // must not.
  const auto start = [&] { return game.ComesToLogin() && game.Tap("UI Root/LoginPanelNoSDK/Frame/Start"); };
  server.Garble({.call = "game.login", .times = 1});
  ASSERT_TRUE(start());
  ASSERT_TRUE(game.Until([] { return GlobalBubble::I->Dialog->object()->activeInScene(); }));
  // The garbled login was spent on the first attempt, so this one gets a step further and fails at
  // the town's data. That ends in a window instead of the dialog.
  server.Garble({.call = "game.init", .times = 1});
  ASSERT_TRUE(start());
  ASSERT_TRUE(game.Until([] { return IsOpen("ReportBugPanel"); }));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("trouble getting in"));
  ASSERT_TRUE(game.Tap(Vec2(5, 90)));  // beside the window
  // Both troubles are used up, so from the same login an ordinary attempt must succeed.
  ASSERT_TRUE(game.LogIn("Robin"));

  // The player comes back from another town.
  server.Garble({.call = "game.init", .times = 1});
  // The visit is expected to succeed although the trouble is already ordered; it has to strike on
  // the way home.
  DataManager::Instance()->EnterVisit(1001, 0);
  ASSERT_TRUE(game.Until([] { return DataManager::Instance()->Mode() == GameMode::Other; }));
  game.Rest(5);
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return IsOpen("ReportBugPanel"); }));
  game.Rest(5);
  EXPECT_TRUE(game.TakePicture("trouble coming home"));
  ASSERT_TRUE(game.Tap(Vec2(5, 90)));
  EXPECT_TRUE(game.LogIn("Robin"));
}

TEST_F(DeadEndsStory, NewThingsThatCantBeShown)
{
  // The player is at level 8 already, so the event below only celebrates a rise from 7 to 8 and
  // changes nothing.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  game.exceptions = {""};  // the server doesn't know this level
  const Broken rows("UserLevelUpTipUI", "_RefreshUnlockItem");
  UserExpChangedData levels;
  levels.newLevel = 8;
  levels.oldLevel = 7;
  // First only the list of new things fails, then the whole tip as well.
  for (const bool isWhole : {false, true}) {
    const auto tip = isWhole ? std::make_unique<Broken>("UserLevelUpTipUI", "_RefreshTip") : nullptr;
    UserLevelUpRewardUI::AddPopopEvent(levels);
    PopupProxy::Instance()->StartPopUp();
    ASSERT_TRUE(game.Celebrate());
    game.Rest(5);
    // The reward window must be gone, and the star must still take a tap: a window left behind
    // would block it.
    EXPECT_TRUE(game.Misses("UserLevelUpRewardUI"));
    EXPECT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Level/Star"));
    KelEngine::UI::UIModule::Instance()->CloseWindow("UserLevelUpTipUI");
  }
}

TEST_F(DeadEndsStory, ThingsWithoutAPlace)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  ASSERT_TRUE(game.Leave());
  // Broken only after the first login, so that a town which once opened well is entered again with
  // the fault.
  const Broken truck("TrackCtrller", "eGrid");
  EXPECT_TRUE(game.LogIn("Robin"));
}

}  // namespace
