// A new level is a feast: nobody misses it, and its gifts are counted once.

#include "engine/PopupProxy.h"
#include "engine/UIModule.h"
#include "hud/UserLevelUpProxy.h"
#include "items/UserDataManager.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "tests/play/Play.h"

namespace {

constexpr int tulip = 40010001;
const std::string feast = "UserLevelUpRewardUI";

class LevelStory : public Play {
 protected:
  static int Level() { return UserDataManager::Instance()->user->level; }
  // The experience is a total and has to fit the level. The stories choose it just below the next
  // level, such as 3499 for level 7, so that one harvest is enough to rise.
  Player::Result LogInWith(int level, int exp)
  {
    Json records;
    records["profile"]["exp"] = exp;
    return Player::Result(game.LogIn("June", {.level = level, .records = records}));
  }
  // The tap opens the window with the scissors, which are then dragged along row 54 from cell 48
  // to 52. The first step that fails is returned.
  Player::Result CutTulips()
  {
    if (const auto result = game.Tap(tulip); !result) return result;
    return game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54), Grid(52, 54)});
  }
  // A missing widget gives "nothing", which tells it from a label without text.
  static std::string Shown(const std::string& path)
  {
    const auto found = Scene::Find("UI Root/" + path);
    return found ? found->Get<Label>()->text() : "nothing";
  }
};

TEST_F(LevelStory, CelebratesANewLevelOnce)
{
  ASSERT_TRUE(LogInWith(7, 3499));
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Sees(feast));
  EXPECT_EQ(Level(), 8);
  // The star may reach the new level only after a while, so this waits for the text.
  ASSERT_TRUE(game.Until([] { return Shown(feast + "/Root/Star/Text") == "8"; }));
  for (int picture = 1; picture <= 3; picture++) {
    game.Rest(0.7);
    EXPECT_TRUE(game.TakePicture("level " + std::to_string(picture)));
  }
  ASSERT_TRUE(game.Celebrate());
  // Long enough for a second feast to open, if the level were celebrated twice.
  game.Rest(5);
  EXPECT_TRUE(game.Misses(feast));
  // A popup still marked as running would mean that the feast hasn't ended properly for the queue.
  EXPECT_FALSE(PopupProxy::Instance()->IsPopupStart);
  EXPECT_TRUE(game.TakePicture("level after"));

  ASSERT_TRUE(game.Tap("UI Root/GameMainUI/TopLeftAnchor/Level/Star"));
  ASSERT_TRUE(game.Sees("UserLevelUpTipUI"));
  // The tip is about the level to come, so at level 8 it names 9.
  EXPECT_EQ(Shown("UserLevelUpTipUI/Frame/Tip"), "Level 9");
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("level next"));
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpTipUI/Frame/Ok"));
  ASSERT_TRUE(game.Misses("UserLevelUpTipUI"));
}

// Something else may take its place before it has shown anything, and the next level may come meanwhile.
TEST_F(LevelStory, GivesTheGiftsOfEachLevelHoweverItCloses)
{
  ASSERT_TRUE(LogInWith(3, 349));
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Sees(feast));
  game.Rest(1);
  // Closed from the code, without Celebrate, so nobody has tapped to take the gifts.
  KelEngine::UI::UIModule::Instance()->CloseWindow(feast);
  ASSERT_TRUE(game.Misses(feast));
  EXPECT_TRUE(game.Leave());  // the books agree
}

// Who leaves in the middle of it finds the gifts at the next login.
TEST_F(LevelStory, IsOverWithTheTown)
{
  ASSERT_TRUE(LogInWith(3, 349));
  ASSERT_TRUE(CutTulips());
  ASSERT_TRUE(game.Sees(feast));
  game.exceptions = {""};
  ASSERT_TRUE(game.Leave());
  // No level or records are given this time, so the town goes on as the server kept it, with the
  // level already risen to 4.
  ASSERT_TRUE(game.LogIn("June"));
  EXPECT_EQ(Level(), 4);
  game.Rest(5);
  EXPECT_TRUE(game.Misses(feast));
  // The flower can only be reached if nothing of the feast still covers the town.
  EXPECT_TRUE(game.Tap(tulip));
  EXPECT_TRUE(game.Sees("PlantUI"));
}

// The range leaves out the old level, includes the new one and runs downwards: from 5 to 8 gives
// 8, 7, 6. An old level of -1 asks for the new one alone. Level 1 has no entry, and a level above
// the highest counts as the highest.
TEST_F(LevelStory, TellsOfSeveralLevelsTogether)
{
  ASSERT_TRUE(game.LogIn("June"));
  const auto of = [](int newLevel, int oldLevel) {
    std::vector<int> levels;
    for (const auto& info : UserLevelUpProxy::Instance()->GetRangeUserLevelUpInfo(newLevel, oldLevel))
      levels.push_back(info->level);
    return levels;
  };
  using Levels = std::vector<int>;
  EXPECT_EQ(of(8, 5), (Levels{8, 7, 6}));
  EXPECT_EQ(of(8, -1), Levels{8});
  EXPECT_EQ(of(8, 8), Levels{});
  EXPECT_EQ(of(1, -1), Levels{});
  const int highest = UserDataManager::GetMaxLevel();
  EXPECT_EQ(of(highest + 5, -1), Levels{highest});
  // One level past the end still yields an entry, which is marked instead of being missing.
  EXPECT_TRUE(UserLevelUpProxy::Instance()->GetUserLevelUpInfo(highest + 1)->isMaxLevel);
}

}  // namespace
