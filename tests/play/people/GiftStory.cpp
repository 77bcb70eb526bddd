// The gift house of the guild, with several players on the same server.

#include "guild/gifts/COCSelectDepotItemUI.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCNetHelper.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/SentText.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "platform/scene/Scene.h"
#include "server/guild/GuildStatus.h"
#include "session/DataManager.h"
#include "tests/play/game/Play.h"
#include "tests/server/Caller.h"
#include "ui/tips/MapBubbleTipUI.h"

namespace {

using namespace Ids;
// Plays the gift house through the real windows as Robin, while Ben and Cleo act on the same
// server by direct calls. Tests inside a guild run LogIn first and Join second, because Join needs
// the guild number that LogIn stores. After that they tap, wait for windows or texts, and compare
// Robin's goods with a count taken beforehand. Delayed, refused and doubled actions check that
// goods move exactly once, or not at all.
constexpr int house = 28960001;
const Grid besideHouse(74, 76);
// The last three end in a slash because control names are appended to them. The first is looked up
// whole, and Part walks its children.
const std::string slips = "UI Root/COCGiftUI/Frame/Board/View/Grid",
                  picker = "UI Root/COCSelectDepotItemUI/Frame/", number = "UI Root/SelectItemCountUI/Frame/",
                  dialog = "UI Root/GlobalBubble/Dialog/";

// Ben has a guild. Robin, who plays, and Cleo are its members.
class GiftStory : public Play {
 protected:
  static int Medals() { return UserDataManager::Instance()->cocMoney; }
  // Finds a control inside a slip, counting from 0 over the active children only. Gives an empty
  // reference if the grid is missing or has too few active slips.
  static Ref<Object> Part(size_t slip, const std::string& path)
  {
    const auto grid = Scene::Find(slips);
    if (!grid) return {};
    for (const Object* child : grid->children()) {
      // The order of the conditions matters: an inactive child is rejected before the count goes
      // down. With slip 1 and children hidden, shown, shown, the hidden one leaves 1, the next
      // lowers it to 0, and the third is the match.
      if (child->activeSelf() && slip-- == 0) return child->Find(path);
    }
    return {};
  }
  static std::string Text(size_t slip, const std::string& path) { return Player::Read(Part(slip, path)); }
  // Looks the slip up anew on each try, so it also works while the window rebuilds its slips. Text
  // reads just once.
  static bool Reads(size_t slip, const std::string& path, const std::string& text)
  {
    return Player::Until([&] { return Text(slip, path) == text; });
  }
  // A bubble above the gift house.
  static Ref<Object> Bubble()
  {
    // Takes the newest entry of the first normal bubble list that has one. An empty result means
    // that no bubble is there, which the tests use as a condition to wait on.
    for (const auto& bubbles : Scene::Find("UI Root/MapBubbles")->GetInChildren<MapBubbleTipUI>(false)) {
      const bool isNormal = bubbles->uiType() == MapBubbleTipUIType::Normal;
      if (isNormal && !bubbles->listBubble().empty()) return bubbles->listBubble().back()->Find("btn_bubble");
    }
    return {};
  }
  // The receiver comes first and the number of pieces second, as in the calls that give to Ben.
  static Caller::Parameters Robin(int gifts) { return {AppData::USER_ID, gifts}; }

  // Robin enters without a guild, so a test can look at the house before it calls Join.
  bool LogIn()
  {
    if (!game.LogIn("Robin", {.level = 9, .items = {{wood, 5}, {nails, 12}}})) return false;
    moss = ben.CreateGuild("Moss");
    cleo.Do("coc.request", {moss});
    return true;
  }
  bool Join()
  {
    COCNetHelper::Instance()->SendRequest(moss, {});
    COCHelper::Instance()->GetMyCOCInfo({}, true, true, true);
    // Waits for the game's own idea of its guild, not just the server's, since the windows are
    // opened right afterwards.
    return game.Until([this] { return COCHelper::Instance()->myCOCId() == moss; });
  }

  // Must stay above the two callers: members are initialised in the order of declaration, and both
  // read it.
  const Start rich{.level = 9, .items = {{coins, 2000}, {wood, 20}, {nails, 20}}};
  Caller ben{server, "Ben", rich}, cleo{server, "Cleo", rich};
  int moss = 0;  // their guild
};

TEST_F(GiftStory, AsksForGiftsAndTakesThem)
{
  ASSERT_TRUE(LogIn());
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Answer("You aren't in a guild."));
  ASSERT_TRUE(game.Sees("COCNoCOCUI"));
  ASSERT_TRUE(game.Tap("UI Root/COCNoCOCUI/Frame/Close"));
  ASSERT_TRUE(Join());

  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCGiftUI"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("gifts-may-ask"));
  ASSERT_TRUE(game.Tap(Part(0, "btn_op_wrapper/btn_op")));
  ASSERT_TRUE(game.Sees("COCSelectDepotItemUI"));
  game.Rest(1);
  EXPECT_EQ(game.AskWhy(picker + "Ask"), "Choose something first.");
  ASSERT_TRUE(game.Tap(picker + "List/View/Grid/0"));
  EXPECT_TRUE(game.TakePicture("gifts-picker"));
  // The late answer leaves the first request open while the second tap lands, so the pair of taps
  // must still make one request.
  server.Delay(2, {.call = "cocGift.ask", .times = 1});
  for (int tap = 0; tap < 2; tap++) ASSERT_TRUE(game.Tap(picker + "Ask"));
  ASSERT_TRUE(game.Misses("COCSelectDepotItemUI"));
  // Robin's own request is the first slip and uses the "myself" part. Other members follow from
  // slip 1 with "other_member".
  EXPECT_TRUE(Reads(0, "myself/claim_item/item_count", "0/10"));
  EXPECT_EQ(Text(0, "myself/lb_left_claim_time"), "8h0m");

  // Ben's gift shows in the open window. The mark in his town's name has no effect in the thanks.
  ben.Do("user.updateTownName", {"[ff0000]Ben"});
  ben.Do("cocGift.gift", Robin(3));
  // Nothing touches the window in this time, so the new count has to reach it without a tap.
  game.Rest(40);
  EXPECT_TRUE(Reads(0, "myself/claim_item/item_count", "3/10"));
  ASSERT_TRUE(game.Tap("UI Root/COCGiftUI/Frame/Close"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("gifts-wait"));

  // The server can't hand over the gifts now, so they go on waiting.
  const int before = Owned(wood);
  // Only one call is refused, so the later taps on the house can succeed.
  server.Refuse(20013, {.call = "cocGift.receive", .times = 1});
  ASSERT_TRUE(game.Tap(Bubble()));
  ASSERT_TRUE(game.Answer("again"));
  ASSERT_TRUE(game.Until([] { return Bubble() != nullptr; }));
  EXPECT_EQ(Owned(wood), before);

  // Cleo gives something at the same moment at which Robin takes the gifts.
  cleo.Do("cocGift.gift", Robin(2));
  ASSERT_TRUE(game.Tap(house));
  // The result isn't asserted, because the thanks may already cover the house. If the tap does
  // land, it must not bring the gifts twice.
  game.Tap(house);  // the answer may have come already
  ASSERT_TRUE(game.Until([] { return !Game::Read(dialog + "Box").empty(); }));
  EXPECT_TRUE(game.TakePicture("gifts-thanks"));
  EXPECT_NE(game.Read(dialog + "Box").find(ID::ItemName(wood)), std::string::npos);
  // The name has to appear in its quoted form, so its colour mark is shown as text.
  EXPECT_NE(game.Read(dialog + "Box").find(SentText::Quote("[ff0000]Ben")), std::string::npos);
  ASSERT_TRUE(game.Tap(dialog + "Mask"));
  game.Rest(3);
  // Ben's 3 and Cleo's 2 make 5. The refused try and the second tap add nothing.
  EXPECT_EQ(Owned(wood), before + 5);
}

// Another tab shows other things in the same cells. The player must choose again there.
TEST_F(GiftStory, ForgetsTheChoiceOnAnotherTab)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 9}));
  COCSelectDepotItemUI::OpenParam param;
  for (const int item : {wood, nails, tulip})
    param.listItems.push_back(ItemProxy::Instance()->GetItemInfo(item));
  param.onlySpecifyItemList = true;
  COCSelectDepotItemUI::Open(param);
  ASSERT_TRUE(game.Sees("COCSelectDepotItemUI"));
  game.Rest(1);
  const auto tapTab = [&](size_t tab) {
    return game.Tap(Ref<Object>(Scene::Find(picker + "Tabs")->children()[tab]));
  };
  // Looks at the first cell again on each call. A missing frame and a hidden one both count as not
  // chosen.
  const auto frame = [] { return Scene::Find(picker + "List/View/Grid/0/Chosen"); };
  ASSERT_TRUE(game.Tap(picker + "List/View/Grid/0"));
  // Tapping the tab that is already open must keep the choice. Only the change to another tab
  // drops it.
  ASSERT_TRUE(tapTab(0));
  EXPECT_TRUE(frame() && frame()->activeSelf()) << "this tab was open already";
  ASSERT_TRUE(tapTab(1));
  EXPECT_FALSE(frame() && frame()->activeSelf());
  // The same refusal as before any choice shows that the choice itself is gone, and not just its
  // frame.
  EXPECT_EQ(game.AskWhy(picker + "Ask"), "Choose something first.");
}

TEST_F(GiftStory, LetsHerAskAgainInTime)
{
  constexpr double hour = 3600, untilNext = 16 * hour;
  ASSERT_TRUE(LogIn());
  ASSERT_TRUE(Join());
  COCNetHelper::Instance()->SendCOCGiftAsk(wood, {});
  game.Rest(1);
  // 57600 - 8 = 57592, so the window opens a few seconds before she may ask again. The rest of 10
  // below crosses that moment with the window open, and the button has to change by itself.
  game.Pass(untilNext - 8);
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCGiftUI"));
  EXPECT_TRUE(Text(0, "tip").starts_with("Ask again in"));
  game.Rest(10);
  EXPECT_TRUE(game.TakePicture("gifts-may-ask-again"));
  EXPECT_EQ(Text(0, "btn_op_wrapper"), "Ask");
}

TEST_F(GiftStory, GivesToOthers)
{
  ASSERT_TRUE(LogIn());
  ASSERT_TRUE(Join());
  ben.Do("cocGift.ask", {nails});
  ASSERT_TRUE(game.Tap(house));
  ASSERT_TRUE(game.Sees("COCGiftUI"));
  ASSERT_TRUE(Reads(1, "other_member/claim_item/item_count", "0/10"));
  const int before = Owned(nails);

  ASSERT_TRUE(game.Tap(Part(1, "btn_op_wrapper/btn_op")));
  // The count starts at 1, so one tap on Plus makes it 2.
  ASSERT_TRUE(game.Tap(number + "Number/Plus"));
  game.Rest(1);
  EXPECT_TRUE(game.TakePicture("gifts-count"));
  // Two taps while the answer is held back must give 2 pieces and not 4.
  server.Delay(2, {.call = "cocGift.gift", .times = 1});
  for (int tap = 0; tap < 2; tap++) ASSERT_TRUE(game.Tap(number + "Select"));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  EXPECT_TRUE(Reads(1, "other_member/claim_item/item_count", "2/10"));
  game.Rest(2);
  EXPECT_TRUE(game.TakePicture("gifts-given"));
  EXPECT_EQ(Owned(nails), before - 2);
  // Each piece given earns one medal here.
  EXPECT_EQ(Medals(), 2);

  // Cleo is faster and leaves only one piece to give.
  ASSERT_TRUE(game.Tap(Part(1, "btn_op_wrapper/btn_op")));
  ASSERT_TRUE(game.Tap(number + "Number/Plus"));
  // Robin's window is already set to 2 when this arrives. 2 + 7 = 9 leaves room for one, so her 2
  // would make 11 of 10 and the server refuses them all.
  cleo.Do("cocGift.gift", {ben.userId, 7});
  ASSERT_TRUE(game.Tap(number + "Select"));
  ASSERT_TRUE(game.Answer("more than they need"));
  ASSERT_TRUE(game.Misses("SelectItemCountUI"));
  EXPECT_TRUE(Reads(1, "other_member/claim_item/item_count", "9/10"));
  EXPECT_EQ(Owned(nails), before - 2);

  // The window closes before the answer comes.
  ASSERT_TRUE(game.Tap(Part(1, "btn_op_wrapper/btn_op")));
  // The rest of 5 below outlasts this delay, so the answer finds both windows closed. The piece
  // must still leave her store: 2 + 1 = 3 in all.
  server.Delay(3, {.call = "cocGift.gift", .times = 1});
  ASSERT_TRUE(game.Tap(number + "Select"));
  ASSERT_TRUE(game.Tap(number + "Close"));
  ASSERT_TRUE(game.Tap("UI Root/COCGiftUI/Frame/Close"));
  game.Rest(5);
  EXPECT_EQ(Owned(nails), before - 3);
  // The server's own count for Ben: 2 and 1 from Robin and 7 from Cleo.
  EXPECT_EQ(ben.Do("cocGift.getIntegratedInfoList")["cocMemberList"][std::to_string(ben.userId)]["giftNum"],
            10);
}

// While Robin looks at what she could give, Ben's request ends, and later he asks for something else.
TEST_F(GiftStory, GivesNothingElseThanItShows)
{
  // One hour more than the 16 after which a new request is allowed, so the old one has surely
  // ended.
  constexpr double untilNext = 17 * 3600;
  // Clears away Ben's previous request before he makes the new one. Only the new request's status
  // is checked, as the first round has nothing to collect.
  const auto ask = [&](int thing) {
    ben.Do("cocGift.getIntegratedInfoList");
    ben.Do("cocGift.receive");
    EXPECT_EQ(ben.Status("cocGift.ask", {thing}), GuildStatus::Done);
  };
  ASSERT_TRUE(LogIn());
  ASSERT_TRUE(Join());
  // The second round holds back the list of requests, so the refusal has to work before the window
  // knows what Ben wants now.
  for (const bool isBoardLate : {false, true}) {
    const int before = Owned(wood);
    ask(nails);
    ASSERT_TRUE(game.Tap(house));
    ASSERT_TRUE(game.Sees("COCGiftUI"));
    ASSERT_TRUE(game.Tap(Part(1, "btn_op_wrapper/btn_op")));
    ASSERT_TRUE(game.Sees("SelectItemCountUI"));
    // The count window stays open all this time and still stands for the nails.
    game.Pass(untilNext);
    ask(wood);
    if (isBoardLate) server.Delay(20, {.call = "cocGift.getIntegratedInfoList"});
    ASSERT_TRUE(game.Tap(number + "Select"));
    ASSERT_TRUE(game.Answer("The request has ended"));
    server.Behave();
    ASSERT_TRUE(game.Misses("SelectItemCountUI"));
    game.Rest(30);
    EXPECT_TRUE(game.TakePicture("gifts-other-request"));
    // Her tap was meant for nails, so no wood may go to the new request.
    EXPECT_EQ(Owned(wood), before);
    // Opened afresh, the slip stands for the wood, and now one piece does go.
    ASSERT_TRUE(game.Tap(Part(1, "btn_op_wrapper/btn_op")));
    ASSERT_TRUE(game.Tap(number + "Select"));
    ASSERT_TRUE(game.Misses("SelectItemCountUI"));
    EXPECT_EQ(Owned(wood), before - 1);
    ASSERT_TRUE(game.Tap("UI Root/COCGiftUI/Frame/Close"));
    // Lets the wood request end too, so that Ben can ask for nails in the next round.
    game.Pass(untilNext);
  }
}

// Robin's gifts wait at home while she visits Ben, and follow her by letter when she has to leave the guild.
TEST_F(GiftStory, KeepsGiftsForTheirOwner)
{
  ASSERT_TRUE(LogIn());
  ASSERT_TRUE(Join());
  COCNetHelper::Instance()->SendCOCGiftAsk(wood, {});
  ben.Do("cocGift.ask", {nails});
  game.Rest(1);
  cleo.Do("cocGift.gift", Robin(4));
  // Ben gets waiting gifts as well, so that a tap in his town would show in her nails if it took
  // them.
  cleo.Do("cocGift.gift", {ben.userId, 4});
  // Counted after the giving: waiting gifts aren't in the store yet.
  const int woodBefore = Owned(wood), nailsBefore = Owned(nails);

  DataManager::Instance()->EnterVisit(ben.userId, 0);
  ASSERT_TRUE(game.Until([] { return Session::Mode() == GameMode::Other; }));
  game.Rest(5);
  ASSERT_TRUE(game.Tap(house));
  game.Rest(2);
  // In Ben's town his house must not open her gift window.
  EXPECT_TRUE(game.Misses("COCGiftUI"));
  DataManager::Instance()->ExitVisit();
  ASSERT_TRUE(game.Until([] { return Session::Mode() == GameMode::Self; }));
  game.Rest(5);
  EXPECT_EQ(Owned(wood), woodBefore);
  EXPECT_EQ(Owned(nails), nailsBefore);

  // Her game still shows the gifts when she taps the house.
  ben.Do("coc.remove", {AppData::USER_ID});
  ASSERT_TRUE(game.Tap(besideHouse));
  ASSERT_TRUE(game.Tap(Bubble()));
  // Her bubble is still there, but the server already knows that she is out and hands over
  // nothing.
  ASSERT_TRUE(game.Answer("You aren't in a guild."));
  game.Rest(2);
  EXPECT_EQ(Owned(wood), woodBefore);
  // The game holds -1 when it has no guild.
  EXPECT_EQ(COCHelper::Instance()->myCOCId(), -1);
}

TEST_F(GiftStory, ShowsOneYardWhileLocked)
{
  // Level 6 instead of the 9 used elsewhere keeps the house locked. The picture is what records
  // the result.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 6}));
  ASSERT_TRUE(game.Tap(house));
  game.Rest(0.5);
  EXPECT_TRUE(game.TakePicture("gifts-locked"));
}

}  // namespace
