// Workshops, the flower shop and the mine.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "gallery/Finger.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ID.h"
#include "items/town/BuildingProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/GridLayout.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/mine/MineProxy.h"
#include "shop/FlowerStandController.h"
#include "shop/MoneyCheckAccount.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Florist.h"
#include "ui/parts/Utility.h"

namespace {

using namespace Ids;
// In Collect, Make and Choose a building named workshop hides the path of that name. BuySlot and
// Begin use the path.
const std::string top = Sight::top, workshop = top + "BuildingWorkmenPanel/CenterAnchor/",
                  table = top + "FlowerMakeTablePanel/Bottom/", shelves = top + "FlowerStandSellUI/Frame/";

// Both conditions count: a house with a cut ribbon may still be locked. Collect cuts the ribbons,
// so a new house has to pass through there before Make uses it.
bool IsReady(const BuildingInfoPtr& house)
{
  return house->building->cutRibbon &&
         BuildingUpgradeInfoProxy::Instance()->GetLockInfo(house).lockType == ConstructionLockType::Unlock;
}

}  // namespace

// Does one deed per call, in a fixed order: ribbons, finished goods, coins of the stands, then the
// register. The ribbons come first because Make passes over a house until its ribbon is cut.
bool Florist::Collect()
{
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const auto step = BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(info);
    if (!step || !step->isConstructed || step->isRibbonCut) continue;
    if (BuildingUpgradeInfoProxy::Instance()->GetLockInfo(info).lockType != ConstructionLockType::Unlock)
      continue;
    return Did("ribbon", Do({[&] { return game_.Tap(Sight::Thing(info->startGrid)); },
                             [&] {
                               // The ribbon takes a while, so the state is read after the rest.
                               game_.Rest(3);
                               return Result(info->building->cutRibbon) << "it isn't cut";
                             }}));
  }
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    const auto done = BuildingWorkmenProxy::Instance()->GetDoneProduces(workshop);
    // Without room for the last finished product the house is passed over, so a full depot at one
    // workshop doesn't block the others.
    if (done.empty() || Supplies::RoomFor(done.back()->produceId()) < 1) continue;
    return Take("goods", Sight::Thing(workshop->myBuidlingInfo->startGrid));
  }
  for (const auto& info : BuildingProxy::Instance()->GetBuildingListWithFilterItemSubType(stand)) {
    const Ref<Object> thing = Sight::Thing(info->startGrid).object();
    // The stand may not be in the scene. Then the seller stays empty, and the next line skips it.
    const auto seller = thing ? thing->Get<FlowerStandController>() : Ref<FlowerStandController>();
    if (seller && seller->__GetCurrentState() == FlowerStandController::FlowerStandState::RewardsToGet) {
      // The bubble over a stand covers it and does the same. It may lie under the bubble of the next one.
      Result result = game_.Tap(thing);
      for (const auto& bubble :
           Utility::FindAllComponent<Collider>(Scene::Find(top + "MapBubbles"), "btn_bubble")) {
        // Runs only if the stand itself couldn't be tapped. Bubbles that the finger can't reach
        // are left out, and after the first tap that works the result is true, so the rest are
        // skipped.
        if (!result && Finger::Find(*bubble->object()).point) result = game_.Tap(bubble);
      }
      return Did("coins", result);
    }
  }
  const auto till = Target(cashRegister).object();
  const auto money = till ? till->Get<MoneyCheckAccount>() : Ref<MoneyCheckAccount>();
  // Smaller sums stay in the register, so a few coins don't cost a turn: 19 wait, 20 are fetched.
  return money && money->money() >= 20 && Did("register", game_.Tap(till));
}

// The result is stored before the rest, so the pause follows a failed tap as well. Dig uses this
// too.
bool Florist::Take(const std::string& what, const Target& house)
{
  const bool isTaken = Did(what, game_.Tap(house));
  game_.Rest(0.2);  // after the last product, the house ignores a quick tap too many
  return isTaken;
}

bool Florist::Make()
{
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    // A queue can have no place for a product and still not be full, namely when further slots
    // could be opened. Make needs a place that is open now. Slots are bought only later, in Fill.
    const bool isFree = workshop->slotQueue->CanAddProduct() && !workshop->slotQueue->isFull();
    // Choose is asked here just for whether there is something to make. Fill asks again for each
    // slot, so the answer isn't handed over.
    if (isFree && IsReady(workshop->myBuidlingInfo) && Choose(*workshop)) return Did("work", Fill(workshop));
  }
  return false;
}

// First the products that are needed. During the day, those that are finished soon come first.
const BuildingProducePtr* Florist::Choose(const BuildingWorkmenInfo& workshop) const
{
  // The bonus for needed products. It has to be larger than the longest time, or a product that
  // isn't needed could overtake one that is.
  constexpr int longest = 1e6, enough = 6;
  const BuildingProducePtr* best = nullptr;
  int bestWorth = 0;
  for (const auto& product : workshop.produces) {
    const int item = product->config->produceId(), time = product->config->produceTime();
    const bool isWanted = supplies_.Missing(item) > 0;
    const bool canMake = std::ranges::all_of(product->needMaterial, [&](const EntityData& material) {
      // A needed product may use up the stock except for one flower of each kind, as the bool
      // counts as 1: with 3 flowers, 2 can be used. Others get only what is spare. A product
      // without materials passes.
      const int left = isWanted ? Supplies::Owned(material.itemDefId) - Supplies::IsFlower(material.itemDefId)
                                : supplies_.Spare(material.itemDefId);
      return left >= material.count;
    });
    // Don't make a product that isn't needed if that delays others.
    const bool isEnough = !isWanted && ((!isNight_ && workshop.slotQueue->isWorking()) ||
                                        Supplies::Owned(item) + supplies_.Coming(item) >= enough);
    // By day a product that isn't needed waits until the workshop is idle, at night it may join
    // the queue. It also stops at 6, counting the ones under way: 4 owned and 2 coming are enough.
    // It needs 15 free places and a needed one just 1, which keeps room for the needed ones.
    if (!product->isUnlock() || !canMake || Supplies::RoomFor(item) < (isWanted ? 1 : 15) || isEnough)
      continue;
    // By day, 7200 for a needed product gives 1992800 and 60 for another gives 999940, so the
    // needed one wins in spite of its time. At night the time itself counts, and long work comes
    // first.
    const int worth = (isWanted ? longest : 0) + (isNight_ ? time : longest - time);
    if (worth > bestWorth) std::tie(best, bestWorth) = std::pair(&product, worth);
  }
  // Points into the workshop's own list, or is null if nothing fits. Use it before that list
  // changes.
  return best;
}

// Fills all slots, and buys another slot if there are enough gems.
Florist::Result Florist::Fill(const BuildingWorkmenInfoPtr& info)
{
  const bool isTable = ID::ItemMainType(info->config->workmenId()) == 27;
  // The panel stays open for the whole loop below, as Begin and BuySlot work inside it.
  Result result = Do({[&] { return game_.Tap(Sight::Thing(info->myBuidlingInfo->startGrid)); },
                      [&] { return game_.Sees(isTable ? "FlowerMakeTablePanel" : "BuildingWorkmenPanel"); }});
  while (result && !info->slotQueue->isFull()) {
    const auto* product = Choose(*info);
    // Nothing left to make is no failure: the break keeps the result of the last step. The same
    // goes for a slot that can't be bought.
    if (!product) break;
    if (!info->slotQueue->CanAddProduct() && !BuySlot(*info)) break;
    result = Begin(info, *product);
    // Without a new look, Choose would count the stock as it was before this product and could
    // make too much of it.
    supplies_.Look();
  }
  return result;
}

bool Florist::BuySlot(const BuildingWorkmenInfo& info)
{
  constexpr int reserve = 10;
  const auto* price = info.currentUnlockEntity();
  // At least 10 gems have to remain: a slot for 5 is bought from 15 gems on. Without a price there
  // is no slot to open.
  if (!price || Sight::Gems() < price->count + reserve) return false;
  const bool isTable = ID::ItemMainType(info.config->workmenId()) == 27;
  const int open = info.slotQueue->unLockSlotNum();
  const std::string slots = isTable ? table + "RightAnchor/" : workshop;
  // The first closed slot follows the open ones: with 2 open, it is children_3.
  const auto result = game_.Pay(slots + "SlotList/children_" + std::to_string(open + 1) + "/SkipBtn");
  game_.Rest(0.5);
  deeds_["slot"].count++;
  // The payment alone isn't enough; the number of open slots has to grow. Otherwise Fill stops.
  return result && info.slotQueue->unLockSlotNum() > open;
}

Florist::Result Florist::Begin(const BuildingWorkmenInfoPtr& info, const BuildingProducePtr& product)
{
  // The count before the attempt. At the end it must have grown, or the product wasn't accepted.
  const int item = product->config->produceId(), count = info->slotQueue->produceInex;
  Result result = testing::AssertionSuccess();
  // The table works differently from the workshops: there a product is selected and then made with
  // a button, here it is dragged from a page onto a slot.
  if (ID::ItemMainType(info->config->workmenId()) == 27) {
    const auto picture = Sight::Reach([&] { return Sight::Picture(table + "LeftAnchor/ProductList", item); },
                                      {242, 120}, {242, 250});
    if (!picture) return testing::AssertionFailure() << item << " isn't in the list";
    // The picture is only a part of its entry in the list, so the tap goes to the parent.
    result = game_.Tap(picture->parent());
    if (result) result = game_.Tap(table + "CenterAnchor/BtnMake");
  } else {
    const std::string list = workshop + "PageGridList/";
    // Turns twice to the right and then twice to the left, and looks before each turn. If the list
    // stops at its ends, that finds the product on one of three pages from wherever it starts. The
    // results of the taps don't matter, since the look after the loop decides.
    for (int page = 0; page < 4 && !Sight::Picture(list + "GridList", item); page++)
      game_.Tap(list + (page < 2 ? "RightButton" : "LeftButton"));
    const auto picture = Sight::Picture(list + "GridList", item);
    if (!picture) return testing::AssertionFailure() << item << " isn't on any page";
    result = game_.Drag({picture->parent()->parent(), workshop + "SlotList/children_2"}, 0.1);
  }
  game_.Rest(0.4);
  if (!result) return result;
  deeds_["product"].count++;
  // This also ends the loop in Fill, which would otherwise try the same product again.
  return Result(info->slotQueue->produceInex > count) << "no slot takes " << item;
}

// Sells what is left over: flowers at any time, goods only when the barn is nearly full.
bool Florist::Sell()
{
  constexpr int narrow = 25;
  // Returns the id with the largest surplus above the given one, or 0 if there is none. The
  // parameter is the threshold at first and then the best so far: starting from 3, surpluses of 3,
  // 8 and 5 give the item with 8.
  const auto most = [this](int depot, int least) {
    int best = 0;
    for (const auto& item : DepotProxy::Instance()->GetDepotByDepotType(depot)->items) {
      const int id = item->itemDefId, spare = supplies_.Spare(id);
      // Things without a row in the sales table can't be put on a stand.
      const bool isSold = ConfigManager::Find(&Vd_item_flowersellConfig::goodsId, id) != nullptr;
      if (isSold && spare > least) std::tie(best, least) = std::pair(id, spare);
    }
    return best;
  };
  // An id of 0 stands for nothing to sell, which the next line relies on.
  const int goods = Supplies::RoomFor(wood) < narrow ? most(DepotInfo::DEPOT, 3) : 0;
  // If the goods couldn't be sold, the flowers still get their chance.
  if (goods && Sell(goods)) return true;
  // Up to 10 spare flowers are kept while there is room. With fewer than 25 free places, a single
  // spare one is enough to sell.
  const int flower = most(DepotInfo::FLOWER_DEPOT, Supplies::RoomFor(tulip) < narrow ? 0 : 10);
  return flower && Sell(flower);
}

bool Florist::Sell(int item)
{
  // The depot that holds the item decides on the list and the tab, so the item should be in stock
  // when this is called.
  const bool isFlower = DepotProxy::Instance()->GetDepotByContainingItemDefId(item) ==
                        DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::FLOWER_DEPOT);
  const std::string list = shelves + (isFlower ? "Flowers/List" : "Goods/List");
  for (const auto& info : BuildingProxy::Instance()->GetBuildingListWithFilterItemSubType(stand)) {
    const Ref<Object> thing = Sight::Thing(info->startGrid).object();
    const auto seller = thing ? thing->Get<FlowerStandController>() : Ref<FlowerStandController>();
    // One idle stand is enough, and the function returns after it. If none is idle, it returns
    // false without a deed.
    if (!seller || seller->__GetCurrentState() != FlowerStandController::FlowerStandState::Idle) continue;
    return Did("sale", Do({[&] { return game_.Tap(thing); }, [&] { return game_.Sees("FlowerStandSellUI"); },
                           [&] {
                             // It opens with what was sold there last.
                             const auto shown = Scene::Find(list);
                             // If the right list is already open, the tab is left alone.
                             if (shown && shown->activeInScene()) return testing::AssertionSuccess();
                             const auto tabs =
                                 Scene::Find(shelves + "Tabs")->Get<GridLayout>()->GetChildList();
                             // Relies on the order of the tabs: flowers first, goods last.
                             return game_.Tap(isFlower ? tabs.front() : tabs.back());
                           },
                           [&] {
                             const auto picture = Sight::Reach([&] { return Sight::Picture(list, item); },
                                                               {320, 300}, {320, 450});
                             return picture ? game_.Tap(picture->parent())
                                            : testing::AssertionFailure() << item << " isn't on the shelves";
                           },
                           [&] { return game_.Tap(shelves + "Choice/Place"); },
                           [&] { return game_.Misses("FlowerStandSellUI"); }}));
  }
  return false;
}

bool Florist::Dig()
{
  constexpr int mine = MineProxy::mine, firstTool = 42070001, room = 30, mostFinds = 14;
  if (Level() < 4) return false;
  // Finds that are waiting settle the call either way: with room for 14 they are taken, with less
  // they stay. No new digging starts before that.
  if (MineProxy::Instance()->AvailableRewordCount() > 0)
    return Supplies::RoomFor(firstTool) >= mostFinds && Take("finds", mine);
  // It also counts as working until the finds are taken.
  if (MineProxy::Instance()->isWorking || Supplies::RoomFor(firstTool) < room) return false;
  // Takes the first tool in stock, the lowest id first. The ids run from firstTool and the places
  // in the panel from 1, so firstTool + 2 lies at Tool3. Starting needs 30 free places but taking
  // only 14, so 16 may fill up while the mine works.
  for (int tool = 0; tool < 3; tool++) {
    if (Supplies::Owned(firstTool + tool) < 1) continue;
    const std::string place = top + "MinePanel/ItemView/Tool" + std::to_string(tool + 1);
    return Did("digging", Do({[&] { return game_.Tap(mine); }, [&] { return game_.Sees("MinePanel"); },
                              [&] {
                                // The tool is dragged out of the panel onto the mine itself; a tap
                                // isn't used here.
                                return game_.Drag({place, mine}, 0.1);
                              }}));
  }
  return false;
}
