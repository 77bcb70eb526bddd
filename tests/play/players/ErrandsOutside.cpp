// The market, and the visits to another player.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "core/news/Session.h"
#include "engine/messages/GlobalBubble.h"
#include "events/party/PartyCtrller.h"
#include "events/party/PartyCtrllerManager.h"
#include "events/party/PartyProxy.h"
#include "farm/TreeCtrller.h"
#include "items/goods/DepotProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FriendProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "net/AppData.h"
#include "net/RequestPacker.h"
#include "session/DataManager.h"
#include "social/LikeProxy.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Shelves.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Errands.h"
#include "ui/parts/Utility.h"

namespace {

using namespace Ids;
using State = TradingSystemSlotState;
// Trades on the player's own shelves and pays the friend's town a visit. TakeMoney and Offer look
// for a fitting shelf with ShelfWith before they tap anything. Visit goes through the list of
// friends into the other town, lets Follow, Like, WaterTrees, BuyFromShelves and JoinFair take
// their turns, and calls ComeHome. Those five succeed when there is nothing for them to do, so
// that one idle step doesn't end the visit. They read the data of the town being visited, so they
// come after the wait for IsAt.
constexpr int market = 28150001;
const std::string top = Sight::top, screen = top + "GameMainUI/", people = top + "FriendSysUI/Frame/",
                  sale = top + "TradingSystemSellGoodsUI/";

// The first shelf in this state; 0 when there is none.
int ShelfWith(int userId, State state)
{
  // Places count from 1, which leaves 0 free for none. Without a shop for this user the result is
  // 0 too.
  const auto shop = Shelves::Of(userId);
  for (int place = 1; shop && place <= shop->unlockSlotCount(); place++) {
    if (shop->GetSlotState(place) == state) return place;
  }
  return 0;
}

bool IsAt(GameMode town)
{
  // The mode alone isn't enough: packets must be allowed and the map must have its data before the
  // town counts as open.
  return Session::Mode() == town && RequestPacker::CanSendPacket && MapCtrller::I &&
         MapCtrller::I->bInitedData;
}

}  // namespace

// The shelves come with an answer of the server, which may be late.
Errands::Step Errands::TapShelf(int place) const
{
  return [=, this] {
    // The outcome of this wait is left to the tap that follows, whose result is the result of the
    // step.
    game_.Until([=] { return Shelves::Place(place).object() != nullptr; });
    return game_.Tap(Shelves::Place(place));
  };
}

// The player's own shelves

bool Errands::TakeMoney()
{
  const int place = ShelfWith(AppData::USER_ID, State::SoldNoGet);
  if (place == 0) return false;
  return player_.Did(
      "money of the market",
      player_.Do({Tap(market), Sees("TradingSystemUI"), Rest(1), TapShelf(place), [=, this] {
                    // The tap alone proves nothing, so the deed counts only once the data shows
                    // the same shelf as empty.
                    return Until(
                        [=] { return Shelves::Of(AppData::USER_ID)->GetSlotState(place) == State::Empty; },
                        "the money isn't taken");
                  }}));
}

// Offers the thing that takes the most room. First comes a barn that is nearly full.
bool Errands::Offer()
{
  constexpr int narrow = 60, much = 8;
  const int place = ShelfWith(AppData::USER_ID, State::Empty);
  // Room for fewer than 60 pieces of wood marks the barn as nearly full; with 60 or more, flowers
  // are offered.
  const bool isBarn = Supplies::RoomFor(wood) < narrow;
  int best = 0, count = much;
  const int type = isBarn ? DepotInfo::DEPOT : DepotInfo::FLOWER_DEPOT;
  for (const auto& item : DepotProxy::Instance()->GetDepotByDepotType(type)->items) {
    const auto* row = ConfigManager::Find(&Vd_item_tradeConfig::itemDefId, item->itemDefId);
    const int spare = row && row->salable ? player_.supplies().Spare(item->itemDefId) : 0;
    // As count starts at 8, a thing needs at least 9 to spare. Of 9, 14 and 14 the first 14 wins,
    // since an equal number doesn't replace it.
    if (spare > count) std::tie(best, count) = std::pair(item->itemDefId, spare);
  }
  if (place == 0 || best == 0) return false;
  const auto choose = [=, this]() -> Result {
    // Only goods of the barn need a change to the second tab.
    if (isBarn) game_.Tap(Ref<Object>(Scene::Find(sale + "Frame/Tabs")->children()[1]));
    game_.Rest(0.5);
    const auto picture =
        Sight::Reach([=] { return Sight::Picture(sale + "Frame/List", best); }, {400, 300}, {400, 450});
    return picture ? game_.Tap(picture->parent())
                   : testing::AssertionFailure() << best << " isn't in the list";
  };
  // No step changes the price or the number, so the window's own proposal is confirmed. The offer
  // counts as made when that window is gone.
  return player_.Did("offer on the market",
                     player_.Do({Tap(market), Sees("TradingSystemUI"), Rest(1), TapShelf(place),
                                 Sees("TradingSystemSellGoodsUI"), Rest(0.5), choose,
                                 Tap(sale + "m_SelectGoodsUI/m_BtnConfirm"),
                                 [this] { return game_.Misses("TradingSystemSellGoodsUI"); }}));
}

// The friend's town

bool Errands::Visit()
{
  const auto open = [this] {
    return player_.Do({Tap(screen + "BottomRightAnchor/Grid/Friends"), Sees("FriendSysUI"), Rest(2)});
  };
  const auto enter = [this]() -> Result {
    const std::string id = std::to_string(friendId_);
    // A friend in the list has a cell named by the user id. Anyone else is found by typing that id
    // into the search.
    if (const auto cell = Utility::FindGameObject(Scene::Find(top + "FriendSysUI"), id))
      return game_.Tap(cell);
    return player_.Do({Tap(people + "Search"), Rest(1), Tap(people + "Find/Enter/Slot"),
                       [&] {
                         game_.Type(id);
                         return testing::AssertionSuccess();
                       },
                       Tap(people + "Find/Enter/Go"), Rest(2), Tap(people + "Find/Found/" + id)});
  };
  const bool isThere = DidOnce(
      "visit",
      {open, enter, [this] { return Until([] { return IsAt(GameMode::Other); }, "the town doesn't open"); },
       Rest(3), [this] { return Follow(); }, [this] { return Like(); }, [this] { return WaterTrees(); },
       [this] { return BuyFromShelves(); }, [this] { return JoinFair(); }});
  // This asks for the mode and not for the result, so that a visit that failed halfway also ends
  // at home.
  if (Session::Mode() == GameMode::Other) player_.Did("way home", ComeHome());
  return isThere;
}

Errands::Result Errands::Follow()
{
  const Target button = screen + "BottomRightAnchor/Relation/Plate/Grid/Add";
  const Ref<Object> object = button.object();
  return object && object->activeInScene() ? game_.Tap(button) : testing::AssertionSuccess();
}

Errands::Result Errands::Like()
{
  if (!LikeProxy::Instance()->CanILikeThisFriend(friendId_) ||
      !LikeProxy::Instance()->CanILikeOther(friendId_))
    return testing::AssertionSuccess();
  // The result is that of the tap alone; a late or missing dialog doesn't turn it into a failure.
  const Result result = game_.Tap(screen + "TopRightAnchor/Likes/Like");
  // The answer may be late. It opens a dialog.
  game_.Until([] {
    const auto& thanks = GlobalBubble::I->Dialog;
    return thanks && thanks->object()->activeInScene();
  });
  Confirm();
  return result;
}

Errands::Result Errands::WaterTrees()
{
  for (const auto& info : BuildingProxy::Neighbor()->All()) {
    const auto tree = TreeProxy::Neighbor()->GetTree(info->startGrid);
    if (!tree || tree->GetStatus() != TreeInfo::TreeStatus::DieAway || tree->tree->reviveCount < 1 ||
        tree->IsTreeReviveUserValid())
      continue;
    const Grid cell = info->startGrid;
    // When the tap or the window fails, the next tree gets a try. The first one that opens ends
    // the search, so a visit waters one tree at most.
    if (!game_.Tap(TreeCtrller::At(cell)) || !game_.Sees("TreeUI")) continue;  // a house hides it
    return player_.Do({Rest(1),
                       [=, this] {
                         return game_.Swipe({top + "TreeUI/Tools/Kettle", cell});
                       },
                       Rest(3)});
  }
  return testing::AssertionSuccess();
}

Errands::Result Errands::BuyFromShelves()
{
  constexpr int firstLevel = 6;
  // Both players must have reached level 6: levels 9 and 5 give 5, and the market is left out.
  if (std::min(Florist::Level(), UserDataManager::Neighbor()->UserLevel()) < firstLevel)
    return testing::AssertionSuccess();
  const Result result = player_.Do({Tap(market), Sees("TradingSystemUI"), Rest(2)});
  if (!result) return result;
  const int place = ShelfWith(friendId_, State::OnSaleNoSold);
  if (place > 0) {
    const auto slot = Shelves::Of(friendId_)->GetSlotData(place);
    // Both comparisons are strict: a price of 50 needs 51 coins, and 10 things need room for 11.
    if (slot->price < Sight::Coins() && Supplies::RoomFor(slot->itemDefId) > slot->count) {
      if (const Result bought = game_.Pay(Shelves::Place(place)); !bought) return bought;
      game_.Rest(2);
    }
  }
  player_.CloseWindows();
  return testing::AssertionSuccess();
}

Errands::Result Errands::JoinFair()
{
  if (PartyProxy::Neighbor()->curPartyState() != PartyState::InviteFriends ||
      PartyProxy::Neighbor()->IsInFriends() || !PartyProxy::Instance()->IsUnlocked())
    return testing::AssertionSuccess();
  const Result result = player_.Do({Tap(PartyCtrllerManager::partyCtrller), Sees("PartyPanel"), Rest(1)});
  if (!result) return result;
  const auto button = Scene::Find(top + "PartyPanel/Frame/Visit/Join");
  // A full fair isn't joined, but its window is closed all the same.
  if (PartyProxy::Neighbor()->joinPeople() < PartyProxy::Neighbor()->joinPeopleMax()) game_.Tap(button);
  game_.Rest(2);
  Confirm();
  player_.CloseWindows();
  return testing::AssertionSuccess();
}

Errands::Result Errands::ComeHome()
{
  // A step that failed may have left a window open over the way back.
  player_.CloseWindows();
  if (const Result result = game_.Tap(screen + "BottomLeftAnchor/Back"); !result) return result;
  const Result result = Until([] { return IsAt(GameMode::Self); }, "still away");
  game_.Rest(3);
  return result;
}
