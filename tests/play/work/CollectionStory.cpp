// The collection and the handbook.

#include "catalogue/VerticalToggle.h"
#include "collection/CollectorProxy.h"
#include "collection/HandbookProxy.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "items/goods/ID.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Books.h"
#include "tests/play/game/Play.h"
#include "ui/drag/EasyFlipPaper.h"

namespace {

using namespace Ids;
// The ids double as names in the scene: the grids of the collection and the handbook name each
// entry after its item. Appending std::to_string(id) to a path therefore finds the entry to tap.
constexpr int windmill = 22030003, roseArch = 22010004, moonflower = 40010012, lavender = 40010004;
constexpr int windmillPiece = 12000001, petal = 12000003, collectionCoin = 18000002;
// Paths that end with a slash are completed with the name of a child. The path in success is whole
// already and names the button that takes the reward.
const std::string buttons = "UI Root/GameMainUI/BottomLeftAnchor/",
                  things = "UI Root/CollectorPanel/Frame/View/Grid/",
                  details = "UI Root/CollectorItemDetailPanel/Frame/",
                  success = "UI Root/CollectorSuccessPanel/Frame/Take", book = "UI Root/HandbookPanel/",
                  page = "UI Root/HandbookItemDetailPanel/";

// The proxy is looked up inside the function, so every call reads the instance of that moment and
// not one that was captured when the page was registered.
REGISTER Books::Page<CollectorProxy>("collections",
                                     [] { return CollectorProxy::Instance()->collectionsDic; });
REGISTER Books::Page<CollectorProxy>("pieces", [] { return CollectorProxy::Instance()->debrisDic; });
REGISTER Books::Page<CollectorProxy>("handbook", [] { return CollectorProxy::Instance()->handBooksDic; });
// The copy is sorted so that the page doesn't depend on the order in which the series were
// completed: 3, 1 and 1, 3 both give 1, 3. The proxy's own list keeps its order.
REGISTER Books::Page<CollectorProxy>("series", [] {
  auto finished = CollectorProxy::Instance()->collectDoneSuitIDList;
  std::ranges::sort(finished);
  return finished;
});
// A single number is wrapped in a map with one key, which gives this page named values like a
// dictionary.
REGISTER Books::Page<CollectorProxy>("collection coins", [] {
  return std::map<std::string, int>{{"count", CollectorProxy::Instance()->collectedCoin}};
});

// The steps that several tests share. Look and TakeReward return the result of the first step that
// failed, so an ASSERT_TRUE around them reports that step and not just the helper.
class CollectionStory : public Play {
 protected:
  static int CollectionCoins() { return UserDataManager::Instance()->collectionCoin(); }
  static bool HasDot(const std::string& button)
  {
    // The found object is used at once, so the main screen has to be in the scene: call this after
    // the login.
    return Scene::Find(buttons + button + "/Hint")->activeInScene();
  }
  // Opens the details of one thing by tapping its entry in the grid; windmill, for example, is the
  // child named 22030003. The collection window must be open, on the tab that holds the thing.
  Player::Result Look(int item)
  {
    if (const auto result = game.Tap(things + std::to_string(item)); !result) return result;
    return game.Sees("CollectorItemDetailPanel");
  }
  // Finishes the thing whose details are open. It fits only a thing whose pieces the player has in
  // full, because then one tap on HandIn leads straight to the success window. For roses the same
  // tap opens a picker first. The details stay open afterwards, and the caller has to close them.
  Player::Result TakeReward()
  {
    if (const auto result = game.Tap(details + "Open/HandIn"); !result) return result;
    if (const auto result = game.Sees("CollectorSuccessPanel"); !result) return result;
    game.Rest(1);
    if (const auto result = game.Tap(success); !result) return result;
    return game.Misses("CollectorSuccessPanel");
  }
};

// The first answer is lost, and the button is tapped twice.
TEST_F(CollectionStory, PutsAThingTogetherAndTakesItsRewardOnce)
{
  // Ten of the thirteen pieces go into the windmill. The other three are left over for the
  // exchange at the end of the test, which pays 9 collection coins for them.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{windmillPiece, 13}, {coins, 5000}}}));
  ASSERT_TRUE(game.Until([] { return HasDot("Collector"); }));
  // Read before anything is handed in, so that the comparisons below measure the reward alone,
  // whatever number of gems a new player starts with.
  const int before = Gems();
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  ASSERT_TRUE(game.Sees("CollectorPanel"));
  // Only the first two characters are compared, so the test doesn't depend on how many things
  // there are in total: a text like 1/12 becomes 1/. This works while the number of finished
  // things has one digit.
  const auto complete = [&] { return game.Read("UI Root/CollectorPanel/Frame/Complete/Count").substr(0, 2); };
  EXPECT_EQ(complete(), "0/");
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection at first"));
  ASSERT_TRUE(Look(windmill));
  // This has to be set before the tap that sends the call. With one loss, the repeated call gets
  // its answer, and the server must not give the reward a second time for it.
  server.Lose({.call = "collection.finishCollection", .times = 1});
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // This tap follows without a pause, and its result is ignored, because the button may turn it
  // away or accept it. What counts is the outcome below: one windmill and five gems.
  Finger::Tap(details + "Open/HandIn");
  ASSERT_TRUE(game.Sees("CollectorSuccessPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection success"));
  ASSERT_TRUE(game.Tap(success));
  ASSERT_TRUE(game.Misses("CollectorSuccessPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection finished"));
  EXPECT_EQ(game.Read(details + "Finished/Words"), "Collected! One is yours: put it up.");
  EXPECT_EQ(Owned(windmill), 1);
  ASSERT_TRUE(game.Tap(details + "Close"));
  EXPECT_EQ(complete(), "1/");
  EXPECT_EQ(Gems(), before + 5);
  EXPECT_FALSE(HasDot("Collector"));

  // The three spare pieces are exchanged for coins once, when the window opens again.
  EXPECT_EQ(CollectionCoins(), 0);
  // The first round waits for the exchange. In the second the coins are 9 already, so Until
  // returns at once, and the rest after it leaves time for a wrong second payment to arrive before
  // the final check.
  for (int i = 0; i < 2; i++) {
    ASSERT_TRUE(game.Tap("UI Root/CollectorPanel/Frame/Close"));
    ASSERT_TRUE(game.Misses("CollectorPanel"));
    ASSERT_TRUE(game.Tap(buttons + "Collector"));
    ASSERT_TRUE(game.Until([] { return CollectionCoins() == 9; }));
    game.Rest(1);
  }
  EXPECT_EQ(CollectionCoins(), 9);
  ASSERT_TRUE(game.Leave());
  // Without a start state, Robin continues with what the server has stored. The checks that follow
  // therefore show that the reward was saved there and not just displayed.
  ASSERT_TRUE(game.LogIn("Robin"));
  EXPECT_EQ(Gems(), before + 5);
  EXPECT_TRUE(CollectorProxy::Instance()->IsCollected(windmill));
}

// Six roses go towards the eight that are wanted, in two portions. The picker proposes 5 and is
// lowered to 4, which leaves 2 and a bar of 4/8. Then the last 2 are given, after one refusal.
// That makes 6 of 8 with no rose left, so the button has to explain what is missing.
TEST_F(CollectionStory, HandsInAFewAtATime)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{rose, 6}}}));
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  ASSERT_TRUE(Look(roseArch));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // The same button opens the picker and then confirms the number in it. If the second half of a
  // double tap counted, five roses would be gone before the player had seen the picker.
  EXPECT_FALSE(Finger::Tap(details + "Open/HandIn")) << "a double tap only opens the picker";
  EXPECT_EQ(game.Read(details + "Open/Picker/Count"), "5");  // Robin has six and keeps one
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("collection hand in"));
  const auto isPicking = [] { return Scene::Find(details + "Open/Picker")->activeSelf(); };
  ASSERT_TRUE(game.Tap(Vec2(300, 400)));  // beside the picker
  EXPECT_TRUE(game.Until([=] { return !isPicking(); }));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  ASSERT_TRUE(isPicking());
  Input::PressKey("Escape");  // closes only the picker
  EXPECT_TRUE(game.Until([=] { return !isPicking(); }));
  // The button can still be tapped, which shows that the details stayed open when Escape closed
  // the picker.
  ASSERT_TRUE(game.Tap("UI Root/CollectorItemDetailPanel/Frame/Open/HandIn"));
  ASSERT_TRUE(game.Tap(details + "Open/Picker/Sub"));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // The proposal of 5 was lowered by one, so 6 - 4 = 2 roses remain.
  ASSERT_TRUE(game.Until([] { return Owned(rose) == 2; }));
  EXPECT_EQ(game.Read(details + "Open/Wanted/Bar/Text"), "4/8");
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // Of two roses the picker would again keep one. Add raises the number to 2, so the player can
  // still give the last rose, but only on purpose.
  ASSERT_TRUE(game.Tap(details + "Open/Picker/Add"));
  EXPECT_EQ(game.Read(details + "Open/Picker/Count"), "2");
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("collection last rose"));
  // Only one call is refused. The roses must still be there after the message, and the same button
  // must work again on the next tap.
  server.Refuse(20001, {.call = "collection.submit", .times = 1});
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  EXPECT_EQ(Owned(rose), 2);
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  ASSERT_TRUE(game.Until([] { return Owned(rose) == 0; }));
  // Only the name of the item is looked for, so the rest of the sentence may change without
  // breaking the test.
  EXPECT_NE(game.AskWhy(details + "Open/HandIn").find(ID::ItemName(rose)), std::string::npos);
}

// A message about a lost connection contains the reason, in the player's language.
TEST_F(CollectionStory, SaysWhyNothingWasHandedIn)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{rose, 6}}}));
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  ASSERT_TRUE(Look(roseArch));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  // No number of times is given here, unlike in the first test. There a single loss was made good
  // by a repeated call, while this test needs the game to give up and say so.
  server.Lose({.call = "collection.submit"});
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  game.exceptions = {""};  // the server has the roses
  const Ref<Object> notice = GlobalBubble::I->Reconnect;
  // Waits for at most 100 rests. The loop doesn't fail by itself when they are used up; that is
  // left to the comparison of the text below.
  for (int i = 0; i < 100 && !notice->activeInScene(); i++) game.Rest(1);
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(),
            "That couldn't be handed in. The town didn't answer. Please try again.");
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("collection connection lost"));
}

// The flowers that a collection gives need room in the cellar.
TEST_F(CollectionStory, WaitsForRoomInTheCellar)
{
  // The 200 tulips fill the cellar, so the hand-in has to fail for want of room and not for want
  // of petals.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 18, .items = {{petal, 10}, {tulip, 200}}}));
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  // The moonflower belongs to another series than the one shown at first, and Look finds only what
  // the open tab shows.
  ASSERT_TRUE(game.Tap("UI Root/CollectorPanel/Frame/Tabs/16900003"));
  ASSERT_TRUE(Look(moonflower));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection full cellar"));
  // Without the rest above, this could succeed merely because the window hadn't had time to
  // appear.
  EXPECT_TRUE(game.Misses("CollectorSuccessPanel"));
  EXPECT_FALSE(CollectorProxy::Instance()->IsCollected(moonflower));
}

// One tulip completes a page and earns one gem, even if the button is tapped twice while the
// answer is on its way. The second half of the test turns the pages, first with the button and
// then with a finger.
TEST_F(CollectionStory, CompletesAPageOfTheHandbook)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{tulip, 12}, {lavender, 2}}}));
  const int before = Gems();
  ASSERT_TRUE(game.Tap(buttons + "Handbook"));
  ASSERT_TRUE(game.Sees("HandbookPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("handbook at first"));
  ASSERT_TRUE(game.Tap(book + "Pages/1/LeftPage/Items/" + std::to_string(tulip)));
  ASSERT_TRUE(game.Sees("HandbookItemDetailPanel"));
  ASSERT_TRUE(game.Tap(page + "Open/HandIn"));
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("handbook hand in"));
  // Set between the two taps because the first one only opens the picker. The delay keeps the call
  // unanswered while the extra tap arrives.
  server.Delay(3, {.call = "collection.submitHandbook", .times = 1});
  ASSERT_TRUE(game.Tap(page + "Open/HandIn"));
  Finger::Tap(page + "Open/HandIn");
  ASSERT_TRUE(game.Until([&] { return Gems() == before + 1; }));
  // Until stops as soon as the first gem is there. A second one could come a little later, so the
  // number is compared again after a rest.
  game.Rest(2);
  EXPECT_EQ(Gems(), before + 1);
  EXPECT_TRUE(game.TakePicture("handbook page complete"));
  ASSERT_TRUE(game.Tap(page + "Close"));
  EXPECT_FALSE(Scene::Find(book + "Pages/1/RightPage")->activeInScene()) << "it would cover the right page";
  // The last series has pages to turn.
  ASSERT_TRUE(game.Tap(book + "Tabs/16900008"));
  game.Rest(0.5);
  Finger::Tap(book + "Buttons/Right");
  // The rest is short enough to catch the paper while it turns. The longer one after the picture
  // lets it come to lie flat.
  game.Rest(0.3);
  EXPECT_TRUE(game.TakePicture("handbook turning"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("handbook second pages"));
  // A finger that slides over a flower turns the page, and opens nothing.
  const auto opening = [] { return Scene::FindComponent<EasyFlip::EasyFlipPaper>()->GetCurrentPage(); };
  // The button has turned from opening 1 to 2. The drag to the right, from x 250 to 450, leads
  // back to 1, and the one to the left, from 900 to 700, leads to 2 again.
  ASSERT_EQ(opening(), 2);
  ASSERT_TRUE(game.Drag({Vec2(250, 480), Vec2(450, 480)}, 0));
  EXPECT_TRUE(game.Until([&] { return opening() == 1; }));
  game.Rest(1);
  ASSERT_TRUE(game.Drag({Vec2(900, 480), Vec2(700, 480)}, 0));
  EXPECT_TRUE(game.Until([&] { return opening() == 2; }));
  // Gives a window that the end of the drag might have opened the time to show up before its
  // absence is checked.
  game.Rest(1);
  EXPECT_TRUE(game.Misses("HandbookItemDetailPanel"));
  ASSERT_TRUE(game.Tap(book + "closeBtn"));
  ASSERT_TRUE(game.Misses("HandbookPanel"));
}

// A locked thing that is already in stock can be placed, but no other can be bought.
TEST_F(CollectionStory, LocksTheBuildShop)
{
  const std::string tab = "6_fs_tab_icon_decoration", list = "3_fs_button_class_statue",
                    content = "UI Root/ThingFactoryUI/Content/" + tab + "/",
                    icon = content + "tabs/" + list + "/Grid/" + std::to_string(windmill) + "/Icon";
  // Buys or places a windmill by dragging its icon from the shop to the given place. It starts
  // from the button on the main screen, so windows that cover this button have to be closed first.
  const auto build = [&](const Grid& place) -> Player::Result {
    if (const auto result = game.Tap(buttons + "Build"); !result) return result;
    if (const auto result = game.Sees("ThingFactoryUI"); !result) return result;
    const auto tabs = Scene::FindComponents<VerticalToggle>();
    // The tab is recognised by its weight, the same string that names its page under Content, so
    // one constant serves for both.
    const auto decorations = std::ranges::find(tabs, tab, [](const auto& toggle) { return toggle->weight; });
    if (const auto result = game.Tap(*decorations); !result) return result;
    if (const auto result = game.Tap(content + "Top/" + list); !result) return result;
    game.Rest(0.5);
    game.TakePicture("collection in the build shop " + place.ToServerGridId());
    return game.Drag({icon, place}, 0);
  };
  const auto standing = [] {
    return BuildingProxy::Instance()->GetBuildingListByBuildingDefId(windmill).size();
  };
  // The one windmill in stock is used up by the first placing. The ten pieces are kept for the
  // collection, which is finished later to remove the lock.
  ASSERT_TRUE(
      game.LogIn("Robin", {.level = 8, .items = {{windmill, 1}, {windmillPiece, 10}, {coins, 9000}}}));
  ASSERT_TRUE(build({64, 64}));
  ASSERT_TRUE(game.Until([&] { return standing() == 1; }));
  game.Rest(1);
  // The result is ignored, since a locked icon may refuse the drag itself. The test depends on the
  // number of windmills in the town, which must stay at 1.
  build({67, 64});
  game.Rest(1);
  EXPECT_EQ(standing(), 1u);
  // The shop is still open after the refused drag, and a tap on the locked icon leads to the
  // collection that unlocks it.
  ASSERT_TRUE(game.Tap(icon));
  ASSERT_TRUE(game.Sees("CollectorPanel"));
  ASSERT_TRUE(Look(windmill));
  ASSERT_TRUE(TakeReward());
  ASSERT_TRUE(game.Tap(details + "Close"));
  ASSERT_TRUE(game.Tap("UI Root/CollectorPanel/Frame/Close"));
  // This is the same place that was refused above, so the finished collection is what makes the
  // difference.
  ASSERT_TRUE(build({67, 64}));
  ASSERT_TRUE(game.Until([&] { return standing() == 2; }));
}

// The travel office opens the suit of souvenirs. Closing it leads back to the office.
TEST_F(CollectionStory, ShowsSouvenirsInTheTravelOffice)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .items = {{windmillPiece, 10}}}));
  ASSERT_TRUE(game.Tap(office));
  ASSERT_TRUE(game.Tap("UI Root/StoryPanel/Office/Frame/Collection"));
  ASSERT_TRUE(game.Sees("CollectorPanel"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("collection from the office"));
  // This is the series whose tab the cellar test taps by hand; here it has to be chosen without a
  // tap.
  EXPECT_EQ(CollectorProxy::Instance()->CurrentCollectionSuitID, 16900003);
  ASSERT_TRUE(game.Tap("UI Root/CollectorPanel/Frame/Close"));
  EXPECT_TRUE(game.Sees("StoryPanel"));
}

// The answer comes when the player has already opened another thing, or has left the game.
TEST_F(CollectionStory, BooksALateAnswerForItsThing)
{
  // Nine roses are enough for all eight that are wanted and the one that the picker keeps, so no
  // number has to be changed before handing in.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{rose, 9}, {wood, 6}}}));
  ASSERT_TRUE(game.Tap(buttons + "Collector"));
  ASSERT_TRUE(Look(roseArch));
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  server.Delay(4, {.call = "collection.submit", .times = 1});
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  ASSERT_TRUE(game.Tap(Vec2(300, 400)));  // beside the picker
  ASSERT_TRUE(game.Tap(details + "Close"));
  ASSERT_TRUE(Look(windmill));
  // The roses are booked when the answer arrives and not when the button is tapped, so all nine
  // are still shown here.
  EXPECT_EQ(Owned(rose), 9);
  ASSERT_TRUE(game.Until([] { return Owned(rose) == 1; }));
  // The answer belongs to the rose arch. It must raise the progress of the arch to 8 without
  // touching the details of the windmill, which are open now.
  EXPECT_EQ(game.Read(details + "Thing/Name"), "Little windmill");
  EXPECT_EQ(CollectorProxy::Instance()->GetCollectorProgressCount(roseArch), 8);
  ASSERT_TRUE(game.Tap(details + "Close"));
  ASSERT_TRUE(Look(roseArch));
  server.Delay(4, {.call = "collection.finishCollection", .times = 1});
  const int before = Gems();
  ASSERT_TRUE(game.Tap(details + "Open/HandIn"));
  game.Rest(1);            // until the server has the call
  game.exceptions = {""};  // the answer hasn't come yet
  ASSERT_TRUE(game.Leave());
  ASSERT_TRUE(game.LogIn("Robin"));
  // Longer than the delay of 4, so the old answer would have arrived by now. The two gems must be
  // there from the server, without a success window for a call of the earlier session.
  game.Rest(5);
  EXPECT_EQ(Gems(), before + 2);
  EXPECT_TRUE(game.Misses("CollectorSuccessPanel"));
}

// Two levels are reached at once. Their flowers are shown together, and marked as new until the handbook was
// open.
TEST_F(CollectionStory, AnnouncesNewFlowersOnce)
{
  // The level is still 9 but the experience is just short of level 11, so a single harvest passes
  // both 10 and 11.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9, .almostLevel = 11}));
  EXPECT_FALSE(HasDot("Handbook"));
  ASSERT_TRUE(game.Tap(tulip));
  // The scissors are pulled across the beds from one side to the other, and the harvest gives the
  // experience that was missing.
  ASSERT_TRUE(game.Drag({"UI Root/PlantUI/Scissors/Scissor", Grid(48, 54), Grid(52, 54)}));
  ASSERT_TRUE(game.Sees("UserLevelUpRewardUI"));
  ASSERT_TRUE(game.Tap("UI Root/UserLevelUpRewardUI/Root/Frame/Ok"));
  ASSERT_TRUE(game.Sees("TheNewFlowerPanel"));
  game.Rest(1);
  constexpr int lily = 40010007, hydrangea = 40010008;
  const std::string flowers = "UI Root/TheNewFlowerPanel/Frame/Flowers/";
  EXPECT_EQ(game.Read(flowers + "Flower1/NameTxt"), ID::ItemName(lily));
  EXPECT_EQ(game.Read(flowers + "Flower2/NameTxt"), ID::ItemName(hydrangea));
  EXPECT_TRUE(game.TakePicture("new flowers"));
  ASSERT_TRUE(game.Tap("UI Root/TheNewFlowerPanel/Frame/Ok"));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("new flowers fly"));
  // The dot isn't expected at the moment of the tap, since the flowers first fly to the button.
  ASSERT_TRUE(game.Until([] { return HasDot("Handbook"); }));
  game.Rest(2);
  EXPECT_FALSE(KelEngine::UI::UIModule::Instance()->IsOpen("TheNewFlowerPanel"));
  ASSERT_TRUE(game.Tap(buttons + "Handbook"));
  ASSERT_TRUE(game.Tap(book + "Tabs/16900005"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("new flowers in the handbook"));
  ASSERT_TRUE(game.Tap(book + "closeBtn"));
  ASSERT_TRUE(game.Until([] { return !HasDot("Handbook"); }));
}

}  // namespace
