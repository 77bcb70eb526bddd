/*
 * Plays the flower shop through its own screen: it reads the state from the game's proxies and
 * acts on it with taps, swipes and drags. Play repeats one turn: close windows, let Look count
 * what is wanted and what is coming, then try the deeds in a fixed order until one succeeds.
 * Sowing, making and selling choose by Missing and Spare, which read those counts, so Look has to
 * run before them. A deed returns false when there is nothing to do; otherwise its result goes to
 * Did, which keeps the tally and turns repeated failures into a test failure.
 */
#include "tests/play/Florist.h"

#include <algorithm>
#include <sstream>

#include "config/ConfigManager.h"
#include "core/ServerTime.h"
#include "engine/GlobalBubble.h"
#include "engine/UIBasePanel.h"
#include "engine/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "farm/LandCtrller.h"
#include "farm/PlantIconDisp.h"
#include "farm/TreeProxy.h"
#include "gallery/Finger.h"
#include "items/BuildingProxy.h"
#include "items/BuildingUpgradeInfoProxy.h"
#include "items/BuildingWorkmenProxy.h"
#include "items/DepotProxy.h"
#include "items/ID.h"
#include "items/ItemProxy.h"
#include "items/Module_item_storeConfigX.h"
#include "items/UserDataManager.h"
#include "map/FactoryThingItem.h"
#include "map/MapCtrller.h"
#include "map/VerticalToggle.h"
#include "orders/FunctionalBuildingProxy.h"
#include "orders/OrderProxy.h"
#include "orders/TrackProxy.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "production/MineProxy.h"
#include "shop/FlowerStandController.h"
#include "shop/MoneyCheckAccount.h"
#include "ui/PageGridList.h"

namespace {

constexpr int coins = 11000001, bed = 21010001, board = 28100001, stand = 28120001, cashRegister = 28110001,
              cafe = 28160001;
const std::string top = "UI Root/";
const std::string buildButton = top + "GameMainUI/BottomLeftAnchor/Build",
                  shop = top + "ThingFactoryUI/Content/", seeds = top + "PlantUI/Menu/Frame/",
                  letters = top + "OrderPanel/CenterAnchor/",
                  workshop = top + "BuildingWorkmenPanel/CenterAnchor/",
                  table = top + "FlowerMakeTablePanel/Bottom/", shelves = top + "FlowerStandSellUI/Frame/";

// What he builds, in this order, as soon as he may and can.
struct Plan {
  // One kind of building: its id, the tab and the smaller tab where the shop window shows it, and
  // how many he wants at the most. An empty smallTab means that the tab has no second row to
  // choose from.
  int id;
  const char* tab;
  const char* smallTab;
  int most;
};
// The order matters: Build saves up for the first entry that he may have but can't pay, and the
// later ones wait until then.
const std::vector<Plan> plans{{bed, "1_fs_tab_icon_field", "", 24},
                              {25010001, "2_fs_tab_icon_workshop", "", 1},
                              {25020001, "2_fs_tab_icon_workshop", "", 1},
                              {26010001, "3_fs_tab_icon_trees", "", 2},
                              {stand, "4_fs_tab_icon_flowerShop", "2_fs_button_class_planter", 6},
                              {25030001, "2_fs_tab_icon_workshop", "", 1},
                              {25070001, "2_fs_tab_icon_workshop", "", 1},
                              {25040001, "2_fs_tab_icon_workshop", "", 1}};

int Owned(int item)
{
  return ItemProxy::Instance()->GetItemCount(item);
}

int Coins()
{
  return UserDataManager::Instance()->GetCurrency(coins);
}

bool IsOpen(const std::string& window)
{
  return KelEngine::UI::UIModule::Instance()->IsOpen(window);
}

// Finds a thing by the cell where it starts, so another cell that it covers gives nothing. The
// target is then empty.
Target At(const Grid& cell)
{
  const auto thing = MapCtrller::I->GetThingOnMap([&](const ThingOnMap& one) { return one.Start == cell; });
  return thing ? thing->Trans : Ref<Object>();
}

// What a window shows with the picture of an item.
Ref<Object> Picture(const std::string& folder, int item)
{
  // Pictures of items are found by their sprite name, an i before the id, so 40010001 is looked
  // for as i40010001. A folder that is closed gives nothing, even if its sprites still exist.
  const auto root = Scene::Find(folder);
  if (!root || !root->activeInScene()) return {};
  const std::string picture = "i" + std::to_string(item);
  for (const auto& sprite : root->GetInChildren<Sprite>(false)) {
    if (sprite->spriteName == picture && sprite->object()->activeInScene()) return sprite->object();
  }
  return {};
}

// Moves a list on until a finger gets there.
Ref<Object> Reach(const std::function<Ref<Object>()>& find, Vec2 from, Vec2 to)
{
  // An object that exists may still be scrolled out of sight, so it counts only when a finger
  // finds a point on its parent. After eight drags the result is empty, and callers have to expect
  // that.
  for (int i = 0; i < 8; i++) {
    const Ref<Object> object = find();
    if (object && Finger::Find(*object->parent()).point) return object;
    Player::Drag({from, to}, 0);
    Player::Rest(0.4);
  }
  return {};
}

// The seed and the flower that grows from it share one id. That is why a flower given away is also
// a seed lost, and why several rules below hold some flowers back.
bool IsFlower(int item)
{
  return ConfigManager::Find(&Vd_plant_cropConfig::seedId, item) != nullptr;
}

// None while she wants nothing.
std::shared_ptr<FunctionalBuildingOrderInfo> WishOfCafe()
{
  // Gives nothing below level 6, while the next wish is cooling down, and once the limit of wishes
  // is reached.
  constexpr int firstLevel = 6;
  if (Florist::Level() < firstLevel) return nullptr;
  FunctionalBuildingInfo clara;
  clara.InitConfig(cafe);
  const auto wish = FunctionalBuildingProxy::Instance()->GetFunctionBuildingOrderInfo(clara.GetOrderType());
  return wish && !wish->isCooling() && !wish->isReachCountUpperLimit() ? wish : nullptr;
}

// Free places in the depot that takes this item: 47 things in a depot for 50 leave 3. An item that
// no depot takes has no room, so callers leave it alone.
int RoomFor(int item)
{
  const auto depot = DepotProxy::Instance()->GetDepotByContainingItemDefId(item);
  return depot ? depot->depotConfig->itemLimit - depot->itemsAmount() : 0;
}

}  // namespace

int Florist::Level()
{
  return UserDataManager::Instance()->user->level;
}

// The seconds are those of the server's clock, and played_ runs on from one call to the next, so
// the report shows the time played in all.
void Florist::Play(double seconds)
{
  const auto now = [] { return ServerTime::Instance()->ServerSecond(); };
  const int begin = now();
  const double before = played_;
  while (now() - begin < seconds) {
    CloseWindows();
    if (testing::Test::HasFailure()) return;
    Look();
    // The chain stops at the first deed that succeeds, so the counts from Look are fresh again
    // before the next one. A deed that fails returns false, and the next in line is tried in the
    // same turn.
    const bool isBusy = Collect() || FetchPay() || Cut() || Pick() || SendLetter() || ServeCafe() || Make() ||
                        Sell() || Build() || Sow() || EnlargeDepots() || Dig();
    played_ = before + now() - begin;
    // Only the first time at a level is kept; later turns at the same level change nothing.
    levels.try_emplace(Level(), played_);
    // With nothing to do, time is moved on so that plants and goods get ready.
    if (!isBusy) game_.Pass(15);
  }
}

// Clears up and fills beds and workshops for the night. While isNight_ is set, Sow accepts plants
// that take up to eight hours and uses as many beds as it can. The bound of 40 ends the evening
// even if there is still something to do.
void Florist::GoToBed()
{
  isNight_ = true;
  for (int i = 0; i < 40; i++) {
    CloseWindows();
    Look();
    if (!Collect() && !FetchPay() && !Cut() && !SendLetter() && !Make() && !Sow()) break;
  }
  isNight_ = false;
  CloseWindows();
}

std::string Florist::Report() const
{
  std::ostringstream report;
  for (const auto& [level, time] : levels)
    report << "level " << level << " after " << time / 60 << " minutes\n";
  for (const auto& [deed, count] : deeds_) report << deed << ": " << count << "\n";
  report << "coins: " << Coins() << "\n";
  return report.str();
}

// What he wants

void Florist::Want(int item, int count, int depth)
{
  // What earlier wishes have claimed is taken off first, so that one piece isn't counted for two
  // of them. With 5 owned, 1 coming and 4 wanted, 2 are free, and a wish for 3 leaves 1 missing.
  const int have = std::max(0, Owned(item) + coming_[item] - wanted_[item]);
  wanted_[item] += count;
  const int missing = count - have;
  // Only what is missing is followed down to its materials. The depth limit ends the recursion
  // even if recipes should need each other.
  if (missing <= 0 || depth > 3) return;
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    for (const auto& product : workshop->produces) {
      if (product->config->produceId() != item || !product->isUnlock()) continue;
      for (const EntityData& material : product->needMaterial)
        Want(material.itemDefId, material.count * missing, depth + 1);
      // The first unlocked recipe for the item is enough; going on would ask for the materials of
      // a second one as well.
      return;
    }
  }
}

// Counts everything anew in each turn. What is coming has to be complete before the first call of
// Want, which subtracts it; otherwise materials would be wanted for goods already in the making.
void Florist::Look()
{
  wanted_.clear();
  coming_.clear();
  for (const auto& plant : PlantProxy::Instance()->All())
    coming_[plant->cropConfig->seedId] += plant->cropConfig->cropCount;
  // Called only for its effect, the result isn't needed: without it the loop below would miss
  // workshops that nobody has asked for yet.
  for (const auto& info : BuildingProxy::Instance()->All())  // they join the list when they are asked for
    BuildingWorkmenProxy::Instance()->GetBuildingWorkmenInfo(info->ground->gridId);
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    for (const SlotPtr& slot : workshop->slotQueue->slots) {
      for (const auto& product : slot->produceList) coming_[product->produceId()]++;
    }
  }
  const auto board = OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, false);
  if (!board) return;
  for (const auto& letter : board->orders) {
    if (letter->isCoolDown()) continue;
    for (const EntityData& material : letter->needMaterialEntitys) Want(material.itemDefId, material.count);
  }
  if (const auto wish = WishOfCafe()) {
    for (const EntityData& material : wish->require()) Want(material.itemDefId, material.count);
  }
}

// How many more have to be grown or made; zero or less means enough. For 6 wanted flowers with 3
// owned and 2 coming it is 6 + 2 - 3 - 2 = 3, where the added 2 are the seeds held back.
int Florist::Missing(int item) const
{
  const auto find = [&](const auto& all) { return all.contains(item) ? all.at(item) : 0; };
  const int seeds = IsFlower(item) && find(wanted_) > 0 ? 2 : 0;  // the last ones aren't given away
  return find(wanted_) + seeds - Owned(item) - find(coming_);
}

// What may be sold or used up freely. Things still coming don't count, and of flowers four stay as
// seed: 12 owned and 5 wanted leave 3. It can be negative, so callers compare it and don't use it
// as a count.
int Florist::Spare(int item) const
{
  const int wanted = wanted_.contains(item) ? wanted_.at(item) : 0;
  return Owned(item) - wanted - (IsFlower(item) ? 4 : 0);
}

// How he does it

bool Florist::Did(const std::string& what, const Result& result)
{
  // Success clears the row of failures, so only four misses of the same deed without a success
  // between them fail the test.
  if (result) {
    failures_[what] = 0;
    deeds_[what]++;
    return true;
  }
  deeds_["no " + what]++;
  constexpr int patience = 4;
  // Equal and not greater, so one long row of failures is reported once, with a picture taken
  // before the windows are closed.
  if (++failures_[what] == patience) {
    game_.TakePicture("week " + what);
    ADD_FAILURE() << what << ": " << result.message();
  }
  CloseWindows();
  return false;
}

// Runs the steps in order and stops at the first that fails, whose message becomes the result. The
// rest after each step gives the game time to react before the next one. The steps run before this
// returns, so they may refer to the caller's local variables.
Florist::Result Florist::Do(const std::vector<std::function<Result()>>& steps)
{
  for (const auto& step : steps) {
    if (const Result result = step(); !result) return result;
    game_.Rest(0.4);
  }
  return testing::AssertionSuccess();
}

// Whatever came up by itself, or was left open.
bool Florist::CloseWindows()
{
  // A dialog counts as a failure of the test, not as a window to be cleared away quietly. It is
  // confirmed all the same, so that it doesn't cover what comes next.
  const Ref<DialogBox> dialog = GlobalBubble::I->Dialog;
  if (dialog && dialog->object()->activeInScene()) {
    game_.TakePicture("week dialog");
    game_.Tap(dialog->ConfirmBtn);
    game_.CompareBooks();
    ADD_FAILURE() << "the game says: " << dialog->Message->text();
  }
  bool hasClosed = false;
  // Closes one window per round and then asks again, since closing one can change which others are
  // open. Twelve rounds are the limit, so a window that won't close can't hold up the run for
  // good.
  for (int i = 0; i < 12; i++) {
    std::string open;
    for (const auto& [name, state] : KelEngine::UI::UIModule::Instance()->Windows()) {
      // The main screen, the guidance and tips stay. Of several other open windows the last in the
      // list is taken.
      if (name != "GameMainUI" && name != "Guidance" && !name.ends_with("Tip") && IsOpen(name)) open = name;
    }
    if (open.empty()) break;
    hasClosed = true;
    const auto panel = KelEngine::UI::UIModule::Instance()->GetUIBase(open)->object()->Get<UIBasePanel>();
    Ref<Object> button;
    for (const auto& listener : panel ? panel->CloseListeners : std::vector<Ref<EventListener>>()) {
      if (listener && listener->object()->activeInScene()) button = listener->object();
    }
    // Without a visible button, or if it can't be tapped, a tap at a fixed point beside the window
    // is tried.
    if (!button || !game_.Tap(button)) game_.Tap(Vec2(640, 690));  // beside it
    game_.Rest(0.5);
  }
  return hasClosed;
}

// Fetches one finished thing per call: first ribbons of new buildings, then goods, the coins of
// the stands and last the cash register.
bool Florist::Collect()
{
  for (const auto& info : BuildingProxy::Instance()->All()) {
    const auto step = BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(info);
    if (!step || !step->isConstructed || step->isRibbonCut) continue;
    if (BuildingUpgradeInfoProxy::Instance()->GetLockInfo(info).lockType != ConstructionLockType::Unlock)
      continue;
    return Did("ribbon", Do({[&] { return game_.Tap(At(info->startGrid)); },
                             [&] {
                               // The tap alone proves nothing, so the building itself is asked
                               // after three seconds whether its ribbon is cut.
                               game_.Rest(3);
                               return Result(info->building->cutRibbon) << "it isn't cut";
                             }}));
  }
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    const auto done = BuildingWorkmenProxy::Instance()->GetDoneProduces(workshop);
    // Without room for the last finished product the workshop is passed over, and the next one
    // gets its turn.
    if (done.empty() || RoomFor(done.back()->produceId()) < 1) continue;
    return Did("goods", game_.Tap(At(workshop->myBuidlingInfo->startGrid)));
  }
  for (const auto& info : BuildingProxy::Instance()->GetBuildingListWithFilterItemSubType(stand)) {
    const Ref<Object> thing = At(info->startGrid).object();
    const auto seller = thing ? thing->Get<FlowerStandController>() : Ref<FlowerStandController>();
    if (seller && seller->__GetCurrentState() == FlowerStandController::FlowerStandState::RewardsToGet)
      return Did("coins", game_.Tap(thing));
  }
  const auto till = Target(cashRegister).object();
  const auto money = till ? till->Get<MoneyCheckAccount>() : Ref<MoneyCheckAccount>();
  // Small sums are left until at least 20 have gathered, so the register doesn't use up a turn for
  // each sale.
  return money && money->money() >= 20 && Did("register", game_.Tap(till));
}

// Cuts all that fits in one swipe, which starts at the scissors and leads over the ripe beds.
bool Florist::Cut()
{
  std::vector<Target> way{top + "PlantUI/Scissors/Scissor"};
  const auto ripe = PlantProxy::Instance()->FindAll(
      [](const PlantInfo& plant) { return plant.Status() == BuildableObject::ObjectStatus::Completed; });
  int room = ripe.empty() ? 0 : RoomFor(ripe[0]->cropConfig->seedId);
  for (const auto& plant : ripe) {
    // With room for 5 and crops of 2 the rest goes 3, 1, -1, so two beds are cut. It is never
    // raised again, so the beds after the first that doesn't fit stay as well.
    room -= plant->cropConfig->cropCount;
    if (room >= 0) way.push_back(plant->startGrid + Grid(1, 1));
  }
  // Only the scissors are on the way, so nothing is ripe or nothing fits.
  if (way.size() < 2) return false;
  return Did("harvest", Do({[&] { return game_.Tap(FlowerCtrller::At(ripe[0]->startGrid)); },
                            [&] { return game_.Sees("PlantUI"); }, [&] { return game_.Swipe(way); }}));
}

bool Florist::Pick()
{
  constexpr int apple = 40040001;
  const auto tree = MapCtrller::I->GetThingOnMap([](const ThingOnMap& thing) {
    // Only subtypes from 2600 to 2699 are looked up as trees; for other things the empty pointer
    // makes the test false.
    const auto tree = thing.Subtype / 100 == 26 ? TreeProxy::Instance()->GetTree(thing.Start) : TreeInfoPtr();
    return tree && tree->Status() == BuildableObject::ObjectStatus::Completed;
  });
  if (!tree || RoomFor(apple) < 3) return false;
  const Grid cell = tree->Start;
  return Did("fruit", Do({[&] { return game_.Tap(At(cell)); }, [&] { return game_.Sees("PlantUI"); },
                          [&] {
                            return game_.Swipe({top + "PlantUI/Scissors/Scissor", cell});
                          }}));
}

// Sows one kind of seed per call. Beds left over, because seeds ran out or no more were needed,
// are seen again in the next turn.
bool Florist::Sow()
{
  std::vector<Grid> beds;
  for (const auto& info : BuildingProxy::Instance()->GetBuildingListByBuildingDefId(bed)) {
    if (!PlantProxy::Instance()->GetPlant(info->startGrid)) beds.push_back(info->startGrid);
  }
  if (beds.empty()) return false;
  // First what letters ask for, then what pays best until he looks again.
  const Vd_plant_cropConfig* best = nullptr;
  // Below zero, so that a seed with a worth of 0 is still better than an empty bed.
  double bestWorth = -1;
  for (const auto* seed : ConfigManager::FindAll(&Vd_plant_cropConfig::type, ID::ItemSubType(bed))) {
    if (!PlantIconDisp::IsAvailable(*seed) || Owned(seed->seedId) < 1) continue;
    const int missing = Missing(seed->seedId);
    // How long he is ready to wait, in seconds: five minutes by day, eight hours by night.
    const double patience = isNight_ ? 8 * 3600 : 300;
    // Of what he has enough he grows no more.
    double worth = seed->growth <= patience ? seed->growth / (1.0 + std::max(0, Spare(seed->seedId))) : 0;
    // The million puts anything missing before anything that merely pays, and such a seed may take
    // ten times as long, by day 3000 seconds. Without a need, a growth of 300 with 2 to spare is
    // worth 300 / 3 = 100.
    if (missing > 0 && seed->growth <= 10 * patience) worth += 1e6 + missing;
    if (worth > bestWorth) std::tie(best, bestWorth) = std::pair(seed, worth);
  }
  if (!best) return false;
  // Each bed takes one seed, so the seeds he owns are a limit too.
  int count = std::min(static_cast<int>(beds.size()), Owned(best->seedId));
  // What takes long gets no more beds than it must.
  if (!isNight_ && Missing(best->seedId) > 0)
    count = std::min(count, (Missing(best->seedId) + best->cropCount - 1) / best->cropCount);
  // Orders the beds in a snake so that the finger needn't cross the field between rows: where Y is
  // divisible by 4 X rises, elsewhere it falls. Row 56 thus runs one way and row 58 back.
  std::sort(beds.begin(), beds.end(), [](const Grid& a, const Grid& b) {
    return std::pair(a.Y(), a.Y() % 4 ? -a.X() : a.X()) < std::pair(b.Y(), b.Y() % 4 ? -b.X() : b.X());
  });
  // The first place is kept for the seed, whose picture can be found only after the menu has
  // opened.
  std::vector<Target> way{Vec2()};
  for (int i = 0; i < count; i++) way.push_back(beds[static_cast<size_t>(i)] + Grid(1, 1));
  return Did("sowing", Do({[&] { return game_.Tap(LandCtrller::At(beds[0])); },
                           [&] { return game_.Sees("PlantUI") << " for the bed at " << beds[0].ToString(); },
                           [&] {
                             // Turns two pages on and then up to three back, so the seed is found
                             // on either side of the page that the menu opens with.
                             for (int page = 0; page < 5 && !Picture(seeds + "List", best->seedId); page++)
                               game_.Tap(seeds + (page < 2 ? "On" : "Before"));
                             const auto picture = Picture(seeds + "List", best->seedId);
                             if (!picture) return testing::AssertionFailure() << "no such seed in the menu";
                             way[0] = picture->parent();
                             return game_.Swipe(way);
                           }}));
}

// Clara is served like everybody else, and likes him better for it.
bool Florist::ServeCafe()
{
  const auto wish = WishOfCafe();
  const std::string window = top + "ConstructionOrderUI/Frame/";
  if (!wish || !wish->CanGetRewards()) return false;
  return Did("coffee", Do({[&] { return game_.Tap(cafe); }, [&] { return game_.Sees("ConstructionOrderUI"); },
                           [&] { return game_.Tap(window + "Wish/Serve"); },
                           [&] {
                             game_.Rest(2);
                             const auto present = Scene::Find(window + "Present/Get");
                             // The present doesn't come up each time, so its absence is no
                             // failure.
                             return present && present->activeInScene() ? game_.Tap(present)
                                                                        : testing::AssertionSuccess();
                           }}));
}

// The reward waits in one of two cases: it was earned in this session and the truck has arrived,
// or it was already there when the game began.
bool Florist::FetchPay()
{
  const auto* orders = OrderProxy::Instance();
  const bool isThere =
      (orders->IsGamingGetOrderReward && orders->IsTrackRewardArrive) || orders->IsInitGameWaitClickReward;
  return isThere && Did("pay", game_.Tap(TrackProxy::Instance()->GetTruck()));
}

// Sends the first letter that can be paid. Nothing is sent while the truck is away or its reward
// is waiting, so FetchPay has to clear that first.
bool Florist::SendLetter()
{
  const auto* orders = OrderProxy::Instance();
  const auto board = OrderProxy::Instance()->GetBoardById(OrderProxy::letterBoard, false);
  if (!board || !board->bUnlock || Level() < 2 || board->TrackArriveTime != 0 ||
      orders->IsGamingGetOrderReward || orders->IsInitGameWaitClickReward)
    return false;
  for (const auto& letter : board->orders) {
    const auto& costs = letter->needMaterialEntitys;
    const bool canPay = std::ranges::all_of(costs, [](const EntityData& cost) {
      // One flower more than the price must be there, so that he can sow it again: a letter for 10
      // needs 11.
      return Owned(cost.itemDefId) >= cost.count + (IsFlower(cost.itemDefId) ? 1 : 0);
    });
    if (letter->isCoolDown() || letter->isInSendingMsg || !canPay) continue;
    const std::string place = letters + "LeftScrollView/children_" + std::to_string(letter->position());
    // The colons are needed because the local board, with the letters, hides the id of the thing
    // on the map.
    return Did("letter",
               Do({[&] { return game_.Tap(::board); }, [&] { return game_.Sees("OrderPanel"); },
                   [&] { return game_.Tap(place); }, [&] { return game_.Tap(letters + "CompleteBtn"); },
                   [&] { return game_.Misses("OrderPanel"); }}));
  }
  return false;
}

// Picks what this workshop should make next, or gives null. The result points into the workshop's
// own list, so it is good only as long as that list stays unchanged.
const BuildingProducePtr* Florist::Choose(const BuildingWorkmenInfo& workshop) const
{
  const BuildingProducePtr* best = nullptr;
  int bestWorth = 0;
  for (const auto& product : workshop.produces) {
    const int item = product->config->produceId();
    const int missing = Missing(item);
    const bool isWanted = missing > 0;
    const bool canMake = std::ranges::all_of(product->needMaterial, [&](const EntityData& material) {
      // For something wanted he uses up all but one of each flower; for anything else only what is
      // spare, so that stock doesn't eat up the materials of a letter.
      const int left = isWanted ? Owned(material.itemDefId) - (IsFlower(material.itemDefId) ? 1 : 0)
                                : Spare(material.itemDefId);
      return left >= material.count;
    });
    // Unwanted things are made only up to a stock of 6, and nothing is begun with less than 5
    // places free, since finished goods need room to be collected.
    if (!product->isUnlock() || !canMake || RoomFor(item) < 5 || (!isWanted && Owned(item) >= 6)) continue;
    // Wanted things come first, then the higher last two digits: an id that ends in 03 is worth
    // 1003 if wanted and 3 if not.
    const int worth = (isWanted ? 1000 : 0) + item % 100;
    if (worth > bestWorth) std::tie(best, bestWorth) = std::pair(&product, worth);
  }
  return best;
}

// Begins a single product in the first workshop that is open, has a free slot and finds something
// to make. Further slots are filled in later turns.
bool Florist::Make()
{
  for (const auto& workshop : BuildingWorkmenProxy::Instance()->workmenList()) {
    const auto& building = workshop->myBuidlingInfo;
    const bool isReady =
        building->building->cutRibbon &&
        BuildingUpgradeInfoProxy::Instance()->GetLockInfo(building).lockType == ConstructionLockType::Unlock;
    if (!isReady || !workshop->slotQueue->CanAddProduct() || workshop->slotQueue->isFull()) continue;
    const auto* product = Choose(*workshop);
    if (product) return Did("product", Begin(workshop, *product));
  }
  return false;
}

// Remembers the queue's counter before the first tap. The last step compares it, because a drag
// can succeed as a movement without the slot taking anything.
Florist::Result Florist::Begin(const BuildingWorkmenInfoPtr& info, const BuildingProducePtr& product)
{
  const int item = product->config->produceId(), count = info->slotQueue->produceInex;
  const bool isTable = ID::ItemMainType(info->config->workmenId()) == 27;
  const auto begin = [&]() -> Result {
    // Buildings of main type 27 have a list to scroll and a button to press; in the others the
    // product is dragged from a page of the list to a slot.
    if (isTable) {
      const auto picture =
          Reach([&] { return Picture(table + "LeftAnchor/ProductList", item); }, {242, 120}, {242, 250});
      if (!picture) return testing::AssertionFailure() << item << " isn't in the list";
      if (const Result result = game_.Tap(picture->parent()); !result) return result;
      return game_.Tap(table + "CenterAnchor/BtnMake");
    }
    const std::string list = workshop + "PageGridList/";
    for (int page = 0; page < 4 && !Picture(list + "GridList", item); page++) game_.Tap(list + "RightButton");
    const auto picture = Picture(list + "GridList", item);
    if (!picture) return testing::AssertionFailure() << item << " isn't on any page";
    return game_.Drag({picture->parent()->parent(), workshop + "SlotList/children_2"}, 0.1);
  };
  return Do({[&] { return game_.Tap(At(info->myBuidlingInfo->startGrid)); },
             [&] { return game_.Sees(isTable ? "FlowerMakeTablePanel" : "BuildingWorkmenPanel"); }, begin,
             [&] { return Result(info->slotQueue->produceInex > count) << "no slot takes " << item; }});
}

bool Florist::Sell()
{
  constexpr int tulip = 40010001, narrow = 25;
  // With less than 25 places left for flowers any spare one is sold; otherwise at least 6 must be
  // spare. The flower with the largest surplus wins.
  int best = 0, bestCount = RoomFor(tulip) < narrow ? 0 : 5;
  for (const auto& item : DepotProxy::Instance()->GetDepotByDepotType(DepotInfo::FLOWER_DEPOT)->items) {
    const int spare = Spare(item->itemDefId);
    if (spare > bestCount) std::tie(best, bestCount) = std::pair(item->itemDefId, spare);
  }
  if (!best) return false;
  for (const auto& info : BuildingProxy::Instance()->GetBuildingListWithFilterItemSubType(stand)) {
    const Ref<Object> thing = At(info->startGrid).object();
    const auto seller = thing ? thing->Get<FlowerStandController>() : Ref<FlowerStandController>();
    // A stand that is selling or has coins waiting can't be filled; Collect has to empty the
    // latter first.
    if (!seller || seller->__GetCurrentState() != FlowerStandController::FlowerStandState::Idle) continue;
    return Did("sale", Do({[&] { return game_.Tap(thing); }, [&] { return game_.Sees("FlowerStandSellUI"); },
                           [&] {
                             const auto picture =
                                 Reach([&] { return Picture(shelves + "Flowers/List", best); }, {320, 250},
                                       {320, 400});
                             return picture ? game_.Tap(picture->parent())
                                            : testing::AssertionFailure() << best << " isn't on the shelves";
                           },
                           [&] { return game_.Tap(shelves + "Choice/Place"); },
                           [&] { return game_.Misses("FlowerStandSellUI"); }}));
  }
  return false;
}

// Builds at most one thing per call and goes through the plans from the top each time.
bool Florist::Build()
{
  for (const auto& [id, tab, smallTab, most] : plans) {
    const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, id);
    const int count = ItemProxy::Instance()->GetCurrentCount(id, true);
    // The game's own limit can be lower than the plan's, and then it counts.
    const int limit = std::min(most, ItemProxy::Instance()->GetRealTimeOwnLimit(id));
    if (!row || Level() < row->level || count >= limit) continue;
    // Returns instead of going on, or cheaper things further down would keep using up the coins.
    if (Coins() < Module_item_storeConfigX::GetRealTimePrice(row)) return false;  // he saves up for it
    const auto choose = [&, tab = std::string(tab)]() -> Result {
      for (const auto& toggle : Scene::FindComponents<VerticalToggle>()) {
        if (toggle->weight == tab) return game_.Tap(toggle);
      }
      return testing::AssertionFailure() << "no tab " << tab;
    };
    const std::string small = smallTab;
    return Did(
        "house",
        Do({[&] { return game_.Tap(buildButton); }, [&] { return game_.Sees("ThingFactoryUI"); }, choose,
            [&] {
              return small.empty() ? testing::AssertionSuccess() : game_.Tap(shop + tab + "/Top/" + small);
            },
            [&] {
              // Where there is a smaller tab, the list lies one level deeper, under tabs and its
              // name.
              const std::string icon = shop + tab + (small.empty() ? "" : "/tabs/" + small) + "/Grid/" +
                                       std::to_string(id) + "/Icon";
              return game_.Tap(Reach([&] { return Scene::Find(icon); }, {220, 200}, {220, 450}));
            },
            [&] { return game_.Tap(top + "ManipulateUI/BuyItem/Box/Yes"); },
            [&] {
              game_.Rest(1);
              // Counted again after the purchase, since the button can be tapped without anything
              // being built.
              return Result(ItemProxy::Instance()->GetCurrentCount(id, true) > count)
                     << id << " wasn't built";
            }}));
  }
  return false;
}

// Enlarges one depot per call, the one for flowers first. A larger step has to exist, the last one
// must be finished, and both the level and all materials must suffice.
bool Florist::EnlargeDepots()
{
  const std::string storage = top + "StoragePanel/Frame/Upgrade",
                    larger = top + "StorageUpgradePanel/Frame/Upgrade";
  for (const int type : {DepotInfo::FLOWER_DEPOT, DepotInfo::DEPOT}) {
    const auto depot = DepotProxy::Instance()->GetDepotByDepotType(type);
    const auto step = depot ? depot->upgradeInfo() : nullptr;
    const bool isPossible =
        step && step->hasNext() && step->isUpgraded &&
        BuildingUpgradeInfoProxy::IsUserLevelUnlock(step->nextBuildingDefId) &&
        std::ranges::all_of(step->materials, [](const EntityData& one) { return one.bOk(); });
    if (!isPossible) continue;
    return Did("larger depot", Do({[&] { return game_.Tap(At(depot->building->startGrid)); },
                                   [&] { return game_.Sees("StoragePanel"); },
                                   [&] { return game_.Tap(storage); }, [&] { return game_.Tap(larger); }}));
  }
  return false;
}

// Fetches finds before digging on. If they wait and there isn't room for 14, he does neither.
bool Florist::Dig()
{
  constexpr int mine = MineProxy::mine, firstTool = 42070001;
  if (Level() < 5) return false;
  if (MineProxy::Instance()->AvailableRewordCount() > 0)
    return RoomFor(firstTool) >= 14 && Did("finds", game_.Tap(mine));
  for (int tool = 0; tool < 3; tool++) {
    if (Owned(firstTool + tool) < 1) continue;
    // The places are numbered from 1, the ids from firstTool: for tool = 1 he needs 42070002 and
    // drags Tool2 onto the mine.
    const std::string place = top + "MinePanel/ItemView/Tool" + std::to_string(tool + 1);
    return Did("digging", Do({[&] { return game_.Tap(mine); }, [&] { return game_.Sees("MinePanel"); },
                              [&] {
                                return game_.Drag({place, mine}, 0.1);
                              }}));
  }
  return false;
}
