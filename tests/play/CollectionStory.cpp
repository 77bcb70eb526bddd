// What is found, handed in and recorded.

#include "collection/CollectorProxy.h"
#include "collection/HandbookProxy.h"
#include "engine/UIModule.h"
#include "gallery/Finger.h"
#include "items/UserDataManager.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "tests/play/Books.h"
#include "tests/play/Play.h"

namespace {

using namespace Ids;
constexpr int windmill = 22030003, roseArch = 22010004, moonflower = 40010012, lavender = 40010004;
constexpr int windmillPiece = 12000001, petal = 12000003, collectionCoin = 18000002;
// Names of children are added to these paths, so they end in a slash, except for success, which is
// a button itself.
const std::string buttons = "UI Root/GameMainUI/BottomLeftAnchor/",
                  things = "UI Root/CollectorPanel/Frame/View/Grid/",
                  details = "UI Root/CollectorItemDetailPanel/Frame/",
                  success = "UI Root/CollectorSuccessPanel/Frame/Take", book = "UI Root/HandbookPanel/",
                  page = "UI Root/HandbookItemDetailPanel/";

const Books::Page<CollectorProxy> collections("collections",
                                              [] { return CollectorProxy::Instance()->collectionsDic; });
const Books::Page<CollectorProxy> pieces("pieces", [] { return CollectorProxy::Instance()->debrisDic; });
const Books::Page<CollectorProxy> recorded("handbook",
                                           [] { return CollectorProxy::Instance()->handBooksDic; });
const Books::Page<CollectorProxy> series("series", [] {
  auto finished = CollectorProxy::Instance()->collectDoneSuitIDList;
  // This sorts a copy. The page then doesn't depend on the order in which the series were
  // finished, and the proxy's own list stays as it is.
  std::ranges::sort(finished);
  return finished;
});
const Books::Page<CollectorProxy> coinsOf("collection coins", [] {
  // A single number is told as a map with one entry, so that it has a name of its own in the page,
  // like other counts.
  return std::map<std::string, int>{{"count", CollectorProxy::Instance()->collectedCoin}};
});

class CollectionStory : public Play {
 protected:
  static std::string Text(const std::string& path)
  {
    const auto found = Scene::Find(path);
    // A missing widget gives a word instead of an error, so a failed comparison says what is
    // wrong.
    return found ? found->Get<Label>()->text() : "nothing";
  }
  static int CollectionCoins() { return UserDataManager::Instance()->collectionCoin(); }
  // The hint must exist, shown or not, so this is for times when the main window is there. What
  // counts is whether the hint can be seen.
  static bool HasDot(const std::string& button)
  {
    return Scene::Find(buttons + button + "/Hint")->activeInScene();
  }
  // The first step that fails is returned as it is, so the assertion in the test tells which one
  // it was.
  Player::Result Look(int item)
  {
    if (const auto result = game.Tap(things + std::to_string(item)); !result) return result;
    return game.Sees("CollectorItemDetailPanel");
  }
  Player::Result TakeReward()
  {
    if (const auto result = game.Tap(details + "Open/HandIn"); !result) return result;
    if (const auto result = game.Sees("CollectorSuccessPanel"); !result) return result;
    game.Rest(1);
    if (const auto result = game.Tap(success); !result) return result;
    return game.Misses("CollectorSuccessPanel");
  }
};

// The reply is lost, and the finger is impatient.
TEST_F(CollectionStory, PutsAThingTogetherAndTakesItsRewardOnce)
{
  // The windmill takes ten of the 13 pieces. The three others bring 3 coins each later, which
  // makes the 9 below.
  ASSERT_TRUE(game.LogIn("June", {.level = 8, .items = {{windmillPiece, 13}, {coins, 5000}}}));
  ASSERT_TRUE(game.Until([] { return HasDot("Collector"); }));
  const int before = Gems();
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  ASSERT_TRUE(game.Sees("CollectorPanel"));
  EXPECT_EQ(Text("UI Root/CollectorPanel/Frame/Complete/Count"), "0/8");
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection at first"));
  ASSERT_TRUE(Look(windmill));
  // This must be set before the tap. The call is then made but its reply never arrives, so the
  // game has to ask again for something that may already be done.
  server.Lose({.call = "collection.finishCollection", .times = 1});
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // The result isn't checked, because the button may rightly be blocked by now. The tap just
  // mustn't lead to a second reward.
  Finger::Tap(details + "Open/HandIn");
  ASSERT_TRUE(game.Sees("CollectorSuccessPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection success"));
  ASSERT_TRUE(game.Tap(success));
  ASSERT_TRUE(game.Misses("CollectorSuccessPanel"));
  ASSERT_TRUE(game.Tap(details + "Close"));
  EXPECT_EQ(Text("UI Root/CollectorPanel/Frame/Complete/Count"), "1/8");
  // Neither the lost reply nor the second tap may pay again: the reward is 5 gems, not 10.
  EXPECT_EQ(Gems(), before + 5);
  EXPECT_FALSE(HasDot("Collector"));

  // The three pieces that are left become coins at the next look, once.
  EXPECT_EQ(CollectionCoins(), 0);
  // The first round turns the pieces into coins. The second would show if that happened again, and
  // the rest at its end leaves time for wrong coins to arrive before the last check.
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(game.Tap("UI Root/CollectorPanel/Frame/Close"));
    ASSERT_TRUE(game.Misses("CollectorPanel"));
    ASSERT_TRUE(game.Tap(buttons + "Collector"));
    ASSERT_TRUE(game.Until([] { return CollectionCoins() == 9; }));
    game.Rest(1);
  }
  EXPECT_EQ(CollectionCoins(), 9);
  ASSERT_TRUE(game.Leave());
  // After a new login the values come from the server, so this shows that it has recorded the
  // reward once and the windmill as collected.
  ASSERT_TRUE(game.LogIn("June"));
  EXPECT_EQ(Gems(), before + 5);
  EXPECT_TRUE(CollectorProxy::Instance()->IsCollected(windmill));
}

TEST_F(CollectionStory, HandsInAFewAtATime)
{
  ASSERT_TRUE(game.LogIn("June", {.level = 8, .items = {{rose, 6}}}));
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  ASSERT_TRUE(Look(roseArch));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  EXPECT_EQ(Text(details + "Open/Picker/Count"), "5");  // one stays
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("collection hand in"));
  // One less than the 5 offered: four roses are handed in, two of the six remain, and the bar
  // shows 4/8.
  ASSERT_TRUE(game.Tap(details + "Open/Picker/Sub"));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  ASSERT_TRUE(game.Until([] { return Owned(rose) == 2; }));
  EXPECT_EQ(Text(details + "Open/Wanted/Bar/Text"), "4/8");
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // The picker holds the last rose back by itself, but the player may add it, which makes 2.
  ASSERT_TRUE(game.Tap(details + "Open/Picker/Add"));
  EXPECT_EQ(Text(details + "Open/Picker/Count"), "2");
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("collection last rose"));
  // The refusal comes once and costs nothing: after the dialog there are still two roses.
  server.Refuse(20001, {.call = "collection.submit", .times = 1});
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_EQ(Owned(rose), 2);
  // One tap is enough here, since the picker is still open with its 2 after the refusal.
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  ASSERT_TRUE(game.Until([] { return Owned(rose) == 0; }));
  // With no rose left the button can't be used, and the explanation has to name what is missing.
  EXPECT_NE(game.AskWhy(details + "Open/HandIn").find("Rose"), std::string::npos);
}

// The flowers that a collection gives need room in the cellar.
TEST_F(CollectionStory, WaitsForRoomInTheCellar)
{
  // The petals are there for the moonflower, while the 200 tulips fill the cellar, so it is the
  // lack of room that stops it.
  ASSERT_TRUE(game.LogIn("June", {.level = 18, .items = {{petal, 10}, {tulip, 200}}}));
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  ASSERT_TRUE(game.Tap("UI Root/CollectorPanel/Frame/Tabs/16900003"));
  ASSERT_TRUE(Look(moonflower));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // Without this rest the check for the missing window could pass before the window had a chance
  // to open.
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection full cellar"));
  EXPECT_TRUE(game.Misses("CollectorSuccessPanel"));
  EXPECT_FALSE(CollectorProxy::Instance()->IsCollected(moonflower));
}

TEST_F(CollectionStory, CompletesAPageOfTheHandbook)
{
  ASSERT_TRUE(game.LogIn("June", {.level = 9, .items = {{tulip, 12}, {lavender, 2}}}));
  const int before = Gems();
  ASSERT_TRUE(game.Tap(buttons + "Handbook"));
  ASSERT_TRUE(game.Sees("HandbookPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("handbook at first"));
  ASSERT_TRUE(game.Tap(book + "Pages/1/LeftPage/Items/" + std::to_string(tulip)));
  ASSERT_TRUE(game.Sees("HandbookItemDetailPanel"));
  ASSERT_TRUE(game.Tap(page + "Open/HandIn"));
  // The late reply leaves a gap in which the button is tapped again.
  server.Delay(3, {.call = "collection.submitHandbook", .times = 1});
  ASSERT_TRUE(game.Tap(page + "Open/HandIn"));
  Finger::Tap(page + "Open/HandIn");
  ASSERT_TRUE(game.Until([&] { return Gems() == before + 1; }));
  // The first gem may be followed by a wrong second one, so the count is checked again after a
  // while.
  game.Rest(2);
  EXPECT_EQ(Gems(), before + 1);
  EXPECT_TRUE(game.TakePicture("handbook page complete"));
  ASSERT_TRUE(game.Tap(page + "Close"));
  // The last series has pages to turn.
  ASSERT_TRUE(game.Tap(book + "Tabs/16900008"));
  game.Rest(0.5);
  Finger::Tap(book + "Buttons/Right");
  // The rest is short, so that the picture shows the page while it turns. The next picture is
  // taken when it has come to rest.
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("handbook turning"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("handbook second pages"));
  ASSERT_TRUE(game.Tap(book + "closeBtn"));
  ASSERT_TRUE(game.Misses("HandbookPanel"));
}

// They are shown after the feast, here of two levels at once, and marked until the player has looked.
TEST_F(CollectionStory, AnnouncesNewFlowersOnce)
{
  Json records;
  // This is so close to the next level that a single harvest is enough to rise.
  records["profile"]["exp"] = 11499;
  ASSERT_TRUE(game.LogIn("June", {.level = 9, .records = records}));
  // There is no dot beforehand, so the one that appears later comes from the new flowers.
  EXPECT_FALSE(HasDot("Handbook"));
  ASSERT_TRUE(game.Tap(tulip));
  // The scissors appear after the tap on the tulips and are then drawn across the bed, from one
  // cell to the other.
  ASSERT_TRUE(game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54), Grid(52, 54)}));
  ASSERT_TRUE(game.Sees("UserLevelUpRewardUI"));
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpRewardUI/Root/Frame/Ok"));
  ASSERT_TRUE(game.Sees("TheNewFlowerPanel"));
  game.Rest(1);
  EXPECT_EQ(Text("UI Root/TheNewFlowerPanel/Frame/Flowers/Flower1/NameTxt"), "Lily");
  EXPECT_EQ(Text("UI Root/TheNewFlowerPanel/Frame/Flowers/Flower2/NameTxt"), "Hydrangea");
  EXPECT_TRUE(game.TakePicture("new flowers"));
  ASSERT_TRUE(game.Tap("UI Root/TheNewFlowerPanel/Frame/Ok"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("new flowers fly"));
  ASSERT_TRUE(game.Until([] { return HasDot("Handbook"); }));
  // This leaves time for the announcement to open a second time, which it mustn't.
  game.Rest(2);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("TheNewFlowerPanel"));
  ASSERT_TRUE(game.Tap(buttons + "Handbook"));
  ASSERT_TRUE(game.Tap(book + "Tabs/16900005"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("new flowers in the handbook"));
  ASSERT_TRUE(game.Tap(book + "closeBtn"));
  // The dot goes out after the player has opened the tab with the new flowers and closed the book.
  ASSERT_TRUE(game.Until([] { return !HasDot("Handbook"); }));
}

}  // namespace
