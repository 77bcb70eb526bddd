// Rankings and the newspaper, as one sees them who plays for some days.

#include <gtest/gtest.h>

#include "engine/PopupProxy.h"
#include "farm/FlowerCtrller.h"
#include "platform/widgets/Label.h"
#include "rank/RankJournalProxy.h"
#include "rank/RankJournalUI.h"
#include "rank/RankListProxy.h"
#include "session/DataManager.h"
#include "tests/TestFolder.h"
#include "tests/play/Play.h"

namespace {

using namespace Ids;
constexpr int hall = 28940001, kiosk = 28980001, flowers = 96020001;
constexpr double hour = 3600, day = 24 * hour;
const std::string top = "UI Root/", paper = top + "RankJournalUI/", buttons = paper + "Buttons/",
                  book = paper + "Place/Newspaper/Book/",
                  bookmarks = top + "RankBuildingPanel/CenterAnchor/BookmarkContainer/";

// The first issue is out from this day on; the other stories play long before, and have no newspaper.
class NewspaperStory : public testing::Test {
 protected:
  // The shared game has to end before another can begin. The server's clock is then set to a
  // minute after the first issue's day begins, and only afterwards is the game made, so it never
  // sees the earlier time.
  NewspaperStory()
  {
    Play::End();
    server.emplace(folder / "towns");
    server->Pass(1'735'689'600 + 60 - server->time());
    game.emplace(*server, folder / "device");
  }

  bool LogIn(const Start& start) { return game->LogIn("June", start); }
  // The paper comes after the login, and is opened by a tap.
  Player::Result Unroll()
  {
    if (const auto result = game->Sees("RankJournalUI"); !result) return result;
    game->Rest(2);
    // The result is kept over the rest, so the paper has time to open before the caller goes on,
    // and a failed tap is still reported.
    const auto result = game->Tap(paper + "Arrival");
    game->Rest(1.5);
    return result;
  }
  Player::Result Cut()
  {
    const Grid first(48, 54);
    if (const auto result = game->Tap(FlowerCtrller::At(first)); !result) return result;
    game->Rest(1);
    // The swipe starts at the scissors and leads over the cells (49, 55), (51, 55) and (53, 55).
    std::vector<Target> way{top + "PlantUI/Scissors/Scissor"};
    for (const int x : {48, 50, 52}) way.push_back(Grid(x + 1, 55));
    return game->Swipe(way);
  }
  static std::string Words(const std::string& path)
  {
    const auto found = Scene::Find(path);
    return found && found->activeInScene() ? found->Get<Label>()->text() : "";
  }
  // Gives June's rank from the list the game holds, not from the screen. A rank of 0 means listed
  // without a place so far, while -1 means that she isn't in the list at all.
  static int Place()
  {
    const auto list = RankListProxy::Instance()->GetRankListInfo(flowers);
    for (const auto& user : list->listRTRankUserInfo()) {
      if (user->userId == AppData::USER_ID) return user->rank;
    }
    return -1;
  }

  // The order of these three matters: members are destroyed from the last to the first, so the
  // game goes before the server it uses, and the folder with their files goes last.
  const TestFolder folder;
  std::optional<Server> server;
  std::optional<Game> game;
};

TEST_F(NewspaperStory, RewardsWorkAndPrintsIt)
{
  ASSERT_TRUE(LogIn({.level = 8}));
  // The paper opens by itself after the login and has to be dealt with before the town can be
  // used.
  ASSERT_TRUE(Unroll());
  EXPECT_TRUE(game->TakePicture("newspaper"));
  ASSERT_TRUE(game->Tap(buttons + "Close"));
  ASSERT_TRUE(game->Misses("RankJournalUI"));
  ASSERT_TRUE(Cut());
  game->Rest(3);

  ASSERT_TRUE(game->Tap(hall));
  ASSERT_TRUE(game->Sees("RankBuildingPanel"));
  game->Rest(2);
  ASSERT_TRUE(game->Tap(bookmarks + "children_2"));
  game->Rest(1);
  EXPECT_EQ(Place(), 0);  // it is worked out each hour
  EXPECT_TRUE(game->TakePicture("hall at first"));
  ASSERT_TRUE(game->Tap(top + "RankBuildingPanel/CenterAnchor/Close"));
  // The harvest was made before this hour passes, so the next reckoning includes it and June gets
  // a place.
  game->Pass(hour);
  ASSERT_TRUE(game->Tap(hall));
  // No bookmark is chosen this time, as Place doesn't depend on the page that is shown.
  game->Rest(2);
  EXPECT_GT(Place(), 0);
  EXPECT_TRUE(game->TakePicture("hall an hour later"));

  ASSERT_TRUE(game->Tap(bookmarks + "children_5"));
  game->Rest(1);
  EXPECT_TRUE(game->TakePicture("hall rewards"));
}

}  // namespace
