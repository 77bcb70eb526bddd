// The little stall and its partner: buying, hiring him, sending him for something, and his rest.

#include "building/StorageFullTip.h"
#include "core/news/Messenger.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/windows/UIModule.h"
#include "gallery/Finger.h"
#include "items/goods/EntityManager.h"
#include "items/town/UserDataManager.h"
#include "platform/input/Collider.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Ui.h"
#include "stall/FlowerLittleShopEvent.h"
#include "stall/FlowerLittleShopHireNPC.h"
#include "stall/FlowerLittleShopProxy.h"
#include "stall/FlowerLittleShopSubBuyUI.h"
#include "stall/FlowerLittleShopSubPartnerUI.h"
#include "stall/FlowerLittleShopTipUI.h"
#include "stall/FlowerLittleShopUI.h"
#include "tests/play/game/Play.h"

namespace {

using namespace Ids;
constexpr int stall = 28910001;
constexpr int day = 86400;
// These paths end with a slash so that the name of a child can be added: goods + "Partner" is what
// a test taps in the stall's window to get to the partner.
const std::string goods = "UI Root/FlowerLittleShopUI/Frame/Goods/",
                  hire = "UI Root/FlowerLittleShopHireUI/Partner/",
                  choice = "UI Root/FlowerLittleShopSelectItemUI/Frame/";
using State = FlowerLittleShopPartnerData::PartnerState;

// Coins and gems are kept in the user data, other things in Supplies. With one function for both,
// a test compares money and goods before and after a purchase in the same way.
int Count(int item)
{
  return item == coins || item == gems ? UserDataManager::Instance()->GetCurrency(item)
                                       : Supplies::Owned(item);
}

// The proxy is asked anew at each call. Conditions that are given to game.Until call this
// themselves, so they see the data that the proxy holds at that moment and not a pointer from
// before the wait.
const FlowerLittleShopDataPtr& Shop()
{
  return FlowerLittleShopProxy::Instance()->shopData;
}

const FlowerLittleShopPartnerDataPtr& Partner()
{
  return FlowerLittleShopProxy::Instance()->partnerData;
}

// A cell of a grid that is filled by code.
template <class Page>
Target Cell(Ref<GridLayout> Page::*grid, size_t place, const std::string& part = "")
{
  // Without such a page, or with a place past the last cell, the result is an empty Ref, and
  // nothing is read out of range. If there are several pages of this type, the first one found
  // counts.
  const auto pages = Scene::FindComponents<Page>();
  if (pages.empty()) return Ref<Object>();
  const auto cells = ((*pages.front()).*grid)->GetChildList();
  if (place >= cells.size()) return Ref<Object>();
  // A part is a path below the cell, such as btn_slot/diamond_lock/Ground. Without one the cell
  // itself is the target.
  return part.empty() ? cells[place] : cells[place]->Find(part);
}

// Places count from 0 and agree with goodsList: Counter(0) offers goodsList()[0]. The place that
// equals the size of that list is the first counter that the player can still buy.
Target Counter(size_t place)
{
  return Cell(&FlowerLittleShopSubBuyUI::m_GridSlots, place, "btn_slot");
}

// The helpers return the first step that failed, so an ASSERT_TRUE around them reports this step.
// OpenStall and OpenPartner start in the town, with OpenPartner going through the stall.
// SendPartner needs the partner's window to be open already.
class LittleShopStory : public Play {
 protected:
  Player::Result OpenStall()
  {
    // Right after a login the list can still be empty. The tap has to wait for it, because the
    // tests read goodsList()[0] as soon as the window is open.
    if (!game.Until([] { return !Shop()->goodsList().empty(); }))
      return testing::AssertionFailure() << "the stall has no goods";
    if (const auto result = game.Tap(stall); !result) return result;
    return game.Sees("FlowerLittleShopUI");
  }
  Player::Result OpenPartner()
  {
    if (const auto result = OpenStall(); !result) return result;
    if (const auto result = game.Tap(goods + "Partner"); !result) return result;
    return game.Sees("FlowerLittleShopHireUI");
  }
  // Sends him for the first item in the list.
  Player::Result SendPartner()
  {
    if (const auto result = game.Tap(hire + "Start"); !result) return result;
    if (const auto result = game.Sees("FlowerLittleShopSelectItemUI"); !result) return result;
    game.Rest(0.5);
    if (const auto result = game.Tap(choice + "List/View/Grid/0"); !result) return result;
    game.Rest(0.5);
    game.TakePicture("partner-choice");
    if (const auto result = game.Tap(choice + "Start"); !result) return result;
    // When he is sent, the window for hiring him goes away as well, so its absence is the sign
    // that the choice was taken. A caller that needs the window afterwards must open it again.
    return game.Misses("FlowerLittleShopHireUI");
  }
  Player::Result Collect(size_t place)
  {
    return game.Tap(Cell(&FlowerLittleShopSubPartnerUI::m_GridItems, place));
  }
};

}  // namespace

TEST_F(LittleShopStory, BuysAtTheStall)
{
  // The 15 gems are just enough: the fourth counter takes 10 and leaves 5, and the new goods take
  // these 5 and leave 0.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}, {gems, 15}}}));
  ASSERT_TRUE(game.Until([] { return !Shop()->goodsList().empty(); }));
  game.Rest(1);
  game.TakePicture("stall-calls");
  ASSERT_TRUE(OpenStall());
  // In the first moment after the window has opened, a tap on a counter gets this hint instead of
  // the goods, and the coins stay at 1000. After the rest of 1.5 seconds the same tap buys.
  EXPECT_NE(game.AskWhy(Counter(0)).find("tap again to buy"), std::string::npos)
      << "the player may have meant something in the town";
  EXPECT_EQ(Count(coins), 1000);
  game.Rest(1.5);
  game.TakePicture("stall-goods");
  // These are copies, so the item and the price stay known when the list changes with the
  // purchase.
  const auto first = Shop()->goodsList()[0], second = Shop()->goodsList()[1];
  const int owned = Count(first.itemDefId());

  // Even if the request arrives twice or its answer is lost, it must be paid once.
  server.Lose({.call = "flowerShop.buyItem", .times = 1});
  server.Double({.call = "flowerShop.buyItem"});
  ASSERT_TRUE(game.Tap(Counter(0)));
  EXPECT_EQ(Count(coins), 1000 - first.costCount());
  EXPECT_EQ(Count(first.itemDefId()), owned + first.itemCount());
  // The counter is sold by now. Whether this tap finds a target doesn't matter, but the coins must
  // be the same after it.
  game.Tap(Counter(0));
  EXPECT_EQ(Count(coins), 1000 - first.costCount());
  game.Rest(1);
  game.TakePicture("stall-sold");

  // While the server is asked, another counter can't be bought.
  server.Delay(3, {.call = "flowerShop.buyCounter"});
  const std::string price = "btn_slot/diamond_lock/Ground";
  // Place 3 is the fourth counter. Three are open at the start, so the purchase has arrived when
  // the list has four entries.
  ASSERT_TRUE(game.Pay(Cell(&FlowerLittleShopSubBuyUI::m_GridSlots, 3, price)));
  game.Tap(Counter(3));
  ASSERT_TRUE(game.Until([] { return Shop()->goodsList().size() == 4; }));
  game.Rest(0.5);
  // 15 - 10 = 5: the second tap, made while the answer was held for 3 seconds, has cost nothing.
  EXPECT_EQ(Count(gems), 5);
  // A new counter must not bring new goods to the old ones, so what was bought before is still
  // marked as sold.
  EXPECT_TRUE(Shop()->goodsList()[0].isSold());

  ASSERT_TRUE(game.Pay(goods + "Refresh"));
  // New goods are unsold. The mark on the first counter therefore tells when they have replaced
  // the old ones.
  ASSERT_TRUE(game.Until([] { return !Shop()->goodsList()[0].isSold(); }));
  EXPECT_EQ(Count(gems), 0);
  EXPECT_TRUE(Shop()->hasClickedForCurrentSale())
      << "the stall would call the player to what is known already";
  game.Tap(goods + "Refresh");
  game.Rest(1);
  game.TakePicture("stall-without-gems");
}

// The player has paid for new goods, and closes the window before the server sends them.
TEST_F(LittleShopStory, CallsToGoodsThatComeLate)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{gems, 15}}}));
  ASSERT_TRUE(OpenStall());
  game.Rest(1);
  // Opening the window has marked these goods as seen. That is the state from which the late goods
  // must bring the player back.
  ASSERT_TRUE(Shop()->hasClickedForCurrentSale());
  server.Delay(3, {.call = "flowerShop.flushCounter"});
  ASSERT_TRUE(game.Pay(goods + "Refresh"));
  FlowerLittleShopUI::Close();
  // The answer is held for 3 seconds, so the window is closed before the gems go down. Goods that
  // arrive now haven't been seen, and the mark must be gone. In the test above the window stays
  // open, and the mark stays too.
  ASSERT_TRUE(game.Until([] { return Gems() < 15; }));
  EXPECT_FALSE(Shop()->hasClickedForCurrentSale());
}

TEST_F(LittleShopStory, OpensWhileNewGoodsAreLoaded)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  ASSERT_TRUE(game.Until([] { return !Shop()->goodsList().empty(); }));
  // One request for the stall's goods is held for 8 seconds. The time then passes one second
  // beyond the end of the current goods, so the window is opened after they have run out and
  // before the new ones are there.
  server.Delay(8, {.call = "flowerShop.getShopInfo", .times = 1});
  game.Pass(Shop()->leftRefreshTime() + 1);
  ASSERT_TRUE(OpenStall());
  ASSERT_TRUE(game.Tap("UI Root/FlowerLittleShopUI/Frame/Close"));
  // The text is emptied first, so whatever the bubble says afterwards comes from the second
  // opening. The player must get the window and no message.
  GlobalBubble::I->MsgLabel->SetText("");
  EXPECT_TRUE(OpenStall());
  EXPECT_EQ(GlobalBubble::I->MsgLabel->text(), "");
}

// New goods may come while the finger is on its way to a counter.
TEST_F(LittleShopStory, SellsNothingThatHasJustCome)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenStall());
  game.Rest(1);
  // The point on the screen is fixed here, before the goods change. Later the same point is asked
  // again, as a finger that is already on its way can't choose another one.
  const auto counter = Finger::Find(*Counter(0).object());
  ASSERT_TRUE(counter.point) << counter.obstacle;
  EXPECT_TRUE(Ui::TakesTap(*counter.point));
  const int since = Shop()->shopBeginRefreshTime();
  // Three seconds are left over, so the change happens while Until is watching and the next check
  // follows it closely. A new begin time tells that the new goods have come.
  game.Pass(Shop()->leftRefreshTime() - 3);
  ASSERT_TRUE(game.Until([since] { return Shop()->shopBeginRefreshTime() != since; }));
  // Just after the change the counter takes no tap. Half a second later it does, so the pause
  // protects the player without closing the stall.
  EXPECT_FALSE(Ui::TakesTap(*counter.point));
  game.Rest(0.5);
  EXPECT_TRUE(Ui::TakesTap(*counter.point));
}

TEST_F(LittleShopStory, BuysNothingWithoutMoneyOrRoom)
{
  // One coin is less than the price, so the tap must leave both the coin and the goods as they
  // are.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1}, {gems, 1}}}));
  ASSERT_TRUE(OpenStall());
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Counter(0)));
  game.Rest(1);
  game.TakePicture("stall-poor");
  EXPECT_EQ(Count(coins), 1);
  EXPECT_FALSE(Shop()->goodsList()[0].isSold());
  ASSERT_TRUE(game.Leave());

  // Ann has money enough, but her 500 tulips and 500 pieces of wood leave no room. The unchanged
  // 1000 coins show that the purchase stops before it is paid.
  ASSERT_TRUE(game.LogIn("Ann", {.level = 8, .items = {{coins, 1000}, {tulip, 500}, {wood, 500}}}));
  ASSERT_TRUE(OpenStall());
  game.Rest(1);
  ASSERT_TRUE(game.Tap(Counter(0)));
  game.Rest(1);
  game.TakePicture("stall-full-depot");
  EXPECT_EQ(Count(coins), 1000);
  // A tip over the window tells the reason. It closes when the town is left.
  const auto hints = [] { return Scene::FindComponents<StorageFullTip>(); };
  // The lambda searches the scene at each call, so it also shows that a closed tip is gone.
  // Exactly one may be there, even after several taps on the counter.
  ASSERT_EQ(hints().size(), 1u);
  ASSERT_TRUE(game.Tap(hints()[0]->m_BtnGo));
  ASSERT_TRUE(game.Sees("StoragePanel"));
  ASSERT_TRUE(game.Tap("UI Root/StoragePanel/Frame/Close"));
  ASSERT_TRUE(game.Tap(Counter(0)));
  ASSERT_EQ(hints().size(), 1u);
  // A tap on its text only closes it, and doesn't buy what lies behind.
  ASSERT_TRUE(game.Tap(hints()[0]->m_LBText));
  EXPECT_TRUE(hints().empty());
  ASSERT_TRUE(game.Tap(Counter(0)));
  ASSERT_EQ(hints().size(), 1u);
  ASSERT_TRUE(game.Leave());
  EXPECT_TRUE(hints().empty());
}

TEST_F(LittleShopStory, SendsThePartnerAndBuysWhatHeBrings)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{coins, 1000}}}));
  ASSERT_TRUE(OpenPartner());
  ASSERT_TRUE(game.Tap(hire + "Basil/Portrait"));
  EXPECT_TRUE(game.Sees("FlowerLittleShopHireUI")) << "the tap went through him";
  ASSERT_TRUE(game.Until([] { return Partner()->currentState() == State::Trial; }));
  game.Rest(1);
  game.TakePicture("partner-trial");
  server.Lose({.call = "flowerShop.partner", .times = 1});
  ASSERT_TRUE(SendPartner());
  ASSERT_TRUE(game.Until([] { return Partner()->canAccept(); }));

  // A login in between changes nothing.
  ASSERT_TRUE(game.Leave());
  // This login passes no start values, so Robin goes on with what the server has kept of him.
  ASSERT_TRUE(game.LogIn("Robin"));
  ASSERT_TRUE(OpenPartner());
  ASSERT_TRUE(game.Until([] { return Partner()->canAccept(); }));
  game.Rest(1);
  game.TakePicture("partner-back");
  // A copy, because the prices and counts are still needed after the things have been collected.
  const auto brought = Partner()->goodsList();
  ASSERT_EQ(brought.size(), 3u);
  // The counts of all three things are added to the number of the first, so the check after the
  // loop also demands that he brings one kind of item. If he had brought 2, 3 and 4, there would
  // have to be 9 more.
  int price = 0, count = Count(brought[0].itemDefId());
  server.Double({.call = "flowerShop.getPartnerItem"});
  for (size_t place = 0; place < brought.size(); place++) {
    ASSERT_TRUE(Collect(place));
    // The second tap may find nothing to collect, so its result is ignored. It must not cost
    // anything, which the coins show after each round.
    Collect(place);
    price += brought[place].costCount();
    count += brought[place].itemCount();
    EXPECT_EQ(Count(coins), 1000 - price);
  }
  EXPECT_EQ(Count(brought[0].itemDefId()), count);
  EXPECT_EQ(Partner()->currentState(), State::CD);
  game.Rest(1);
  game.TakePicture("partner-rests");
  // partnerCd is a moment on the server's clock, not a duration. If it is 5000 and the clock shows
  // 4400, 601 seconds pass, one more than he needs.
  game.Pass(Partner()->partnerCd() - server.time() + 1);
  EXPECT_EQ(Partner()->currentState(), State::Trial);
}

TEST_F(LittleShopStory, HiresThePartnerOnce)
{
  // With 7 gems the second offer is too dear, while the first costs 6 and leaves 1.
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{gems, 7}}}));
  ASSERT_TRUE(OpenPartner());
  ASSERT_TRUE(game.Until([] { return Partner()->currentState() == State::Trial; }));
  game.Pass(2 * day);
  ASSERT_TRUE(game.Until([] { return Partner()->currentState() == State::Inactive; }));
  game.Rest(1);
  game.TakePicture("partner-for-hire");
  // Each price, the price that is struck out, and the discount agree.
  const auto read = [](size_t place, const std::string& label) {
    // Takes the first number in a label: "-30%" gives 30, since stoi stops at the percent sign. A
    // label without a digit makes substr throw, and the test fails there.
    const Target cell = Cell(&FlowerLittleShopSubPartnerUI::m_GridCost, place, label);
    const std::string text = cell.object()->Get<Label>()->text();
    return std::stoi(text.substr(text.find_first_of("0123456789")));
  };
  // The full price of the first offer serves as the price for one unit of time. For i = 0 the loop
  // therefore also checks that the first offer is for one unit.
  const int first = read(0, "cost/before/Price/item_count");
  for (size_t i = 0; i < 4; i++) {
    const int price = read(i, "cost/now/item_count"), full = read(i, "cost/before/Price/item_count");
    EXPECT_EQ(full, first * read(i, "lb_time"));
    // For a price of 21 instead of 30 this is 100 - 70 = 30. The 100.0 keeps the division from
    // being done in whole numbers, and lround rounds as the label has to.
    EXPECT_EQ(read(i, "discount/lb_discount"), std::lround(100 - 100.0 * price / full));
  }
  ASSERT_TRUE(game.Tap(Cell(&FlowerLittleShopSubPartnerUI::m_GridCost, 1, "btn_cost")));  // costs too much
  game.Rest(1);
  game.TakePicture("partner-too-dear");
  EXPECT_EQ(Partner()->currentState(), State::Inactive);
  ASSERT_TRUE(game.Tap("UI Root/GlobalBubble/Dialog/Box/Confirm"));
  ASSERT_TRUE(game.Tap("UI Root/RechargePanel/Frame/Close"));  // the player is led to the store
  ASSERT_TRUE(game.Sees("FlowerLittleShopHireUI"));            // and then back to this window
  game.Rest(1);

  server.Lose({.call = "flowerShop.employPartnerTime", .times = 1});
  server.Delay(2, {.call = "flowerShop.employPartnerTime"});
  const Target offer = Cell(&FlowerLittleShopSubPartnerUI::m_GridCost, 0, "btn_cost");
  ASSERT_TRUE(game.Pay(offer));
  // The answer is delayed by 2 seconds, so this tap comes while the first request is still open.
  // It must not hire him a second time.
  game.Tap(offer);
  ASSERT_TRUE(game.Until([] { return Partner()->currentState() == State::Active; }));
  EXPECT_EQ(Count(gems), 1);
  game.Rest(1);
  game.TakePicture("partner-hired");
  ASSERT_TRUE(SendPartner());
  EXPECT_TRUE(game.Until([] { return Partner()->canAccept(); }));
}

// The server knows no partner. The page must not ask for him again and again.
TEST_F(LittleShopStory, WaitsForAPartner)
{
  server.Reword(R"({"partnerShop":null})", {.call = "flowerShop.getPartnerInfo"});
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  ASSERT_TRUE(OpenPartner());
  game.Rest(1);
  bool asks = false;
  // The listener has a name because RemoveListener needs the same delegate. It refers to a local
  // variable, so it has to be removed before the test returns.
  const CallbackDelegate hear = [&](const std::string&, const Args&) { asks = true; };
  Messenger::AddListener(FlowerLittleShopEvent::RefreshPartnerData, hear);
  // The first request had its second before the listener was added. A page that kept asking would
  // be heard during this one.
  game.Rest(1);
  Messenger::RemoveListener(FlowerLittleShopEvent::RefreshPartnerData, hear);
  EXPECT_FALSE(asks);
}

// He walks around the houses, and comes back with a box.
TEST_F(LittleShopStory, PartnerWalksAwayAndBack)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  const auto basil = [] {
    const auto all = Scene::FindComponents<FlowerLittleShopHireNPC>();
    return all.empty() ? Ref<FlowerLittleShopHireNPC>() : all.front();
  };
  using Doing = FlowerLittleShopHireNPC::State;
  // He may not be in the scene yet, so basil() is tested before his state is read. The search is
  // repeated for each look at him.
  const auto isDoing = [&](Doing what) {
    return game.Until([&] { return basil() && basil()->currentState() == what; });
  };
  ASSERT_TRUE(isDoing(Doing::Hello));
  EXPECT_EQ(basil()->sGrid(), FlowerLittleShopHireNPC::NPCStartPos);
  ASSERT_TRUE(game.Tap(basil()->m_Btn));
  ASSERT_TRUE(game.Sees("FlowerLittleShopHireUI"));
  Messenger::Broadcast(EntityBehaviourEvent::ConsumeLastFlower, {std::vector<int>{tulip}});
  ASSERT_TRUE(SendPartner());
  ASSERT_TRUE(isDoing(Doing::RunOut));
  game.Rest(4);
  game.TakePicture("partner-leaves");
  ASSERT_TRUE(OpenStall());
  game.Rest(0.5);
  EXPECT_EQ(game.AskWhy(goods + "Partner"), "Basil is on his way.");
  game.TakePicture("partner-away");
  ASSERT_TRUE(isDoing(Doing::RunIn));
  game.Rest(14);
  game.TakePicture("partner-comes");
  ASSERT_TRUE(isDoing(Doing::Ready));
  game.Rest(1);
  game.TakePicture("partner-waits");
  EXPECT_FALSE(basil()->isTalking()) << "he offers to go, but he has just come back";
  // The stall's window has been open since he walked away, so his button can be tapped without
  // opening it again.
  ASSERT_TRUE(game.Tap(goods + "Partner"));
  ASSERT_TRUE(game.Sees("FlowerLittleShopHireUI"));
  FlowerLittleShopUI::Close();
  game.Rest(1);
  EXPECT_EQ(basil()->sGrid(), FlowerLittleShopHireNPC::NPCStartPos);
  // The bubble with the thing that he has brought.
  const auto bubbles = Scene::FindComponents<FlowerLittleShopTipUI>();
  // Several bubbles of this type can exist in the scene, and his is the one whose collider is on.
  // The word template is needed because the type of bubble is open inside a generic lambda.
  const auto his = std::ranges::find_if(
      bubbles, [](const auto& bubble) { return bubble->m_Btn->object()->template Get<Collider>()->isOn(); });
  ASSERT_NE(his, bubbles.end());
  ASSERT_TRUE(game.Tap((*his)->m_Btn));
  EXPECT_TRUE(game.Sees("FlowerLittleShopHireUI"));
}

// If the server can't tell about him at first, he comes when his page is opened.
TEST_F(LittleShopStory, PartnerComesLate)
{
  server.Refuse(20001, {.call = "flowerShop.getPartnerInfo", .times = 1});
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8}));
  game.Answer("Something got stuck");
  ASSERT_TRUE(OpenPartner());
  ASSERT_TRUE(game.Until([] { return Partner()->currentState() == State::Trial; }));
  ASSERT_TRUE(SendPartner());
  // Having something to offer and having arrived are two conditions, and both must hold in the
  // same moment.
  EXPECT_TRUE(game.Until([] { return Partner()->canAccept() && !Partner()->isWalking(); }));
}

// Goods, counters and new goods are paid for once, whatever the connection does.
TEST_F(LittleShopStory, BearsABadConnection)
{
  ASSERT_TRUE(game.LogIn("Robin", {.level = 8, .items = {{gems, 200}, {coins, 5000}}}));
  ASSERT_TRUE(OpenStall());
  game.Rest(2);
  const auto sold = [] {
    return std::ranges::count_if(Shop()->goodsList(), [](const auto& slot) { return slot.isSold(); });
  };
  server.Lose({.call = "flowerShop.buyItem", .times = 1});
  ASSERT_TRUE(game.Tap(Counter(0)));
  // Time enough for the request whose answer was lost to be repeated. Still, just one counter may
  // be sold.
  game.Rest(20);
  EXPECT_EQ(sold(), 1);

  const int before = Shop()->totalUnlockSlotCount();
  server.Lose({.call = "flowerShop.buyCounter", .times = 1});
  // The list holds the open counters, so its size is the place of the next one: with three goods
  // it is place 3.
  ASSERT_TRUE(game.Pay(Counter(Shop()->goodsList().size())));
  game.Rest(20);
  EXPECT_EQ(Shop()->totalUnlockSlotCount(), before + 1);

  server.Delay(4, {.call = "flowerShop.flushCounter", .times = 1});
  ASSERT_TRUE(game.Pay(goods + "Refresh"));
  ASSERT_TRUE(game.Tap("UI Root/FlowerLittleShopUI/Frame/Close"));
  // The 6 seconds outlast the delay of 4, so the goods arrive while the window is closed. They
  // replace the sold ones all the same, which brings the number of sold counters from 1 to 0.
  game.Rest(6);
  EXPECT_EQ(sold(), 0);
  ASSERT_TRUE(OpenStall());
  game.Rest(2);
  game.TakePicture("stall-after-trouble");
}
