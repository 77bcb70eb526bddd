// Buildings, depots and land.

#include <algorithm>

#include "catalogue/VerticalToggle.h"
#include "config/ConfigManager.h"
#include "config/data/items.h"
#include "engine/messages/GlobalBubble.h"
#include "items/goods/DepotProxy.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/BuildingUpgradeInfoProxy.h"
#include "items/town/FeatureAnswers.h"
#include "map/ground/LevelUnlockTip.h"
#include "platform/scene/Scene.h"
#include "tests/play/game/Ids.h"
#include "tests/play/game/Sight.h"
#include "tests/play/players/Florist.h"
#include "ui/parts/CustomButton.h"

namespace {

using namespace Ids;
// Build appends the tab to shop to get a path, while buildButton is already a whole one.
const std::string top = Sight::top, buildButton = top + "GameMainUI/BottomLeftAnchor/Build",
                  shop = top + "ThingFactoryUI/Content/";

// One thing to buy and the way to it in the shop. Next goes through a list of these from the
// front, so the place in the list is the priority.
struct Plan {
  int id;
  // Serves twice in Build: it is compared with the weight of the toggles and is also a part of the
  // path to the icon.
  const char* tab;
  // May be empty. Then Build skips the second tap and leaves this part out of the path.
  const char* smallTab;
  // The number the player wants, which may be lower than what the game allows. Offer checks both.
  int most;
};
// Builds these in this order, as soon as the level and the coins allow it.
const std::vector<Plan> plans{{21010001, "1_fs_tab_icon_field", "", 24},
                              {25010001, "2_fs_tab_icon_workshop", "", 1},
                              {25020001, "2_fs_tab_icon_workshop", "", 1},
                              {26010001, "3_fs_tab_icon_trees", "", 2},
                              {28120001, "4_fs_tab_icon_flowerShop", "2_fs_button_class_planter", 6},
                              {25030001, "2_fs_tab_icon_workshop", "", 1},
                              {25070001, "2_fs_tab_icon_workshop", "", 1},
                              {25040001, "2_fs_tab_icon_workshop", "", 1},
                              {26010002, "3_fs_tab_icon_trees", "", 2},
                              {25060001, "2_fs_tab_icon_workshop", "", 1},
                              {26010003, "3_fs_tab_icon_trees", "", 2},
                              {25090001, "2_fs_tab_icon_workshop", "", 1},
                              {27050001, "2_fs_tab_icon_workshop", "", 1},
                              {26010004, "3_fs_tab_icon_trees", "", 2},
                              {26010005, "3_fs_tab_icon_trees", "", 2}};
// Buys these when there is no land to buy.
const std::vector<Plan> wishes{{22030009, "6_fs_tab_icon_decoration", "3_fs_button_class_statue", 1},
                               {22020007, "6_fs_tab_icon_decoration", "2_fs_button_class_wood", 1},
                               {22030010, "6_fs_tab_icon_decoration", "3_fs_button_class_statue", 1},
                               {22020008, "6_fs_tab_icon_decoration", "2_fs_button_class_wood", 1},
                               {22020009, "6_fs_tab_icon_decoration", "2_fs_button_class_wood", 1}};

// None if the player has as many as allowed or wanted. Some kinds of things share a limit, such as the fruit
// trees.
const Module_item_storeConfig* Offer(const Plan& plan)
{
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, plan.id);
  auto* const items = ItemProxy::Instance();
  // The two counts differ in their flag: the one with true is held against the game's limit, the
  // one with false against the plan's own number.
  const bool isAllowed = items->GetCurrentCount(plan.id, true) < items->GetRealTimeOwnLimit(plan.id);
  // The row is tested first, as its level is read right after. Coins aren't looked at here; that
  // is left to Build.
  return row && Florist::Level() >= row->level && isAllowed &&
                 items->GetCurrentCount(plan.id, false) < plan.most && FeatureAnswers::IsCollected(plan.id)
             ? row
             : nullptr;
}

// The first thing in the list that the player can have.
const Plan* Next(const std::vector<Plan>& list)
{
  // Things that are complete or need a higher level are passed over. A thing that is only too dear
  // stays the next one and holds back those after it until there are enough coins. The pointer
  // leads into the list itself, so the list has to outlive it.
  const auto found = std::ranges::find_if(list, [](const Plan& plan) { return Offer(plan) != nullptr; });
  return found == list.end() ? nullptr : &*found;
}

// The sign on a piece of land. A tree in front of the land may cover its middle.
Target SignOn(const BlockInfo& land)
{
  for (const auto& sign : Scene::FindComponents<LevelUnlockTip>()) {
    if (sign->BlockId() == land.blockConfig->blockId) return sign;
  }
  // An empty target, for land whose sign isn't in the scene.
  return Ref<Object>();
}

}  // namespace

// The price of the next building in the list.
int Florist::Saving() const
{
  const Plan* plan = Next(plans);
  // Next returns only plans that have an offer, so the row can't be null here. A price of 700
  // gives 800, and with nothing left to build it is 500. OpenLand asks for twice that.
  return plan ? Module_item_storeConfigX::GetRealTimePrice(Offer(*plan)) + 100 : 500;
}

bool Florist::Build()
{
  const Plan* plan = Next(plans);
  return plan && Build(plan->id, plan->tab, plan->smallTab);
}

bool Florist::Decorate()
{
  // Costs are left out on purpose, unlike in OpenLand: land that the player could open but can't
  // pay yet also stops the decorations, so they don't eat up the coins for it.
  const bool isLandForSale = !BlockProxy::Instance()
                                  ->GetAll([](const BlockInfo& block) {
                                    return !block.bUnlock && block.isPreBlockUnlock() && block.isReachLevel();
                                  })
                                  .empty();
  const Plan* plan = isLandForSale ? nullptr : Next(wishes);
  return plan && Build(plan->id, plan->tab, plan->smallTab);
}

// Expects an id with a row in the store table, since the price is read from it without a test. The
// callers get theirs from Next, which guarantees it.
bool Florist::Build(int id, const std::string& tab, const std::string& small)
{
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, id);
  // Taken before the first tap. The last step compares with it to see whether the thing was really
  // built.
  const int count = ItemProxy::Instance()->GetCurrentCount(id, true);
  // Too few coins is no failed deed, so this returns before Did is called.
  if (Sight::Coins() < Module_item_storeConfigX::GetRealTimePrice(row)) return false;
  // The tabs are found by their weight among the toggles in the scene. Without a match the step
  // fails with the name of the tab.
  const auto choose = [&]() -> Result {
    for (const auto& toggle : Scene::FindComponents<VerticalToggle>()) {
      if (toggle->weight == tab) return game_.Tap(toggle);
    }
    return testing::AssertionFailure() << "no tab " << tab;
  };
  return Did(
      "house",
      Do({[&] { return game_.Tap(buildButton); }, [&] { return game_.Sees("ThingFactoryUI"); }, choose,
          [&] {
            return small.empty() ? testing::AssertionSuccess() : game_.Tap(shop + tab + "/Top/" + small);
          },
          [&] {
            // With a small tab the grid lies one level deeper: tab/tabs/small/Grid/id/Icon instead
            // of tab/Grid/id/Icon.
            const std::string icon = shop + tab + (small.empty() ? "" : "/tabs/" + small) + "/Grid/" +
                                     std::to_string(id) + "/Icon";
            // Reach gets a function and not an object, because the icon may not be found at the
            // first look.
            return game_.Tap(Sight::Reach([&] { return Scene::Find(icon); }, {220, 200}, {220, 450}));
          },
          [&] { return game_.Tap(top + "ManipulateUI/BuyItem/Box/Yes"); },
          [&] {
            const auto isBuilt = [&] { return ItemProxy::Instance()->GetCurrentCount(id, true) > count; };
            game_.Rest(1);
            // If the place wasn't in view, the first tap has only shown it.
            if (!isBuilt() && game_.Tap(top + "ManipulateUI/BuyItem/Box/Yes")) game_.Rest(1);
            // The message of the game is added to the failure, as it may tell why the place was
            // refused.
            return Result(isBuilt()) << id << " wasn't built: " << GlobalBubble::I->MsgLabel->text();
          }}));
}

// The price of the missing materials in gems.
int Florist::Lacking(const EntityList& materials)
{
  int price = 0;
  for (const EntityData& one : materials) {
    // What the player has too much of gives a negative number and is ignored, so it can't pay for
    // something else. With 5 needed and 3 owned, 2 are priced. A sum of 0 is what MendInn and
    // EnlargeDepots take for complete.
    const int missing = one.count - Supplies::Owned(one.itemDefId);
    if (missing > 0) price += ItemProxy::Instance()->QuickBuyNeedMoney(one.itemDefId, missing);
  }
  return price;
}

Florist::Result Florist::BuyLacking(const std::string& list)
{
  // The list has to be in the scene already, so this must run after the panel was opened. If it
  // has no active button, nothing is lacking and the step succeeds.
  for (const auto& button : Scene::Find(list)->GetInChildren<CustomButton>(false)) {
    if (!button->object()->activeInScene()) continue;
    // The first payment that fails ends the purchase, and its result is passed on.
    if (const Result result = game_.Pay(button); !result) return result;
    game_.Rest(0.5);
  }
  return testing::AssertionSuccess();
}

// Enlarges a depot when all materials are there. If the depot is nearly full, it buys the missing ones.
bool Florist::EnlargeDepots()
{
  const std::string storage = top + "StoragePanel/Frame/Upgrade", larger = top + "StorageUpgradePanel/Frame/";
  for (const int type : {DepotInfo::DEPOT, DepotInfo::FLOWER_DEPOT}) {
    const auto depot = DepotProxy::Instance()->GetDepotByDepotType(type);
    const auto step = depot ? depot->upgradeInfo() : nullptr;
    // The step is null when there is no depot, so that is tested before its fields are read. A
    // depot that fails here doesn't keep the other one from being enlarged.
    if (!step || !step->hasNext() || !step->isUpgraded ||
        !BuildingUpgradeInfoProxy::IsUserLevelUnlock(step->nextBuildingDefId))
      continue;
    const bool isNarrow = depot->depotConfig->itemLimit - depot->itemsAmount() < 20;
    // The budget is 0 while there is room, so one missing material is enough to wait. With a limit
    // of 100 and 85 items there are 15 places left, and then a price of 12 passes if the player
    // has 12 gems.
    if (Lacking(step->materials) > (isNarrow ? Sight::Gems() : 0)) continue;
    // The missing materials have to be bought before the upgrade is tapped. The function returns
    // after one depot; the other gets its turn in a later call.
    return Did(
        "larger depot",
        Do({[&] { return game_.Tap(Sight::Thing(depot->building->startGrid)); },
            [&] { return game_.Sees("StoragePanel"); }, [&] { return game_.Tap(storage); },
            [&] { return BuyLacking(larger + "Items"); }, [&] { return game_.Tap(larger + "Upgrade"); }}));
  }
  return false;
}

// Unlike EnlargeDepots, this buys no materials: if one is missing, it returns false and waits.
bool Florist::MendInn()
{
  constexpr int narrowest = 20;
  const auto house = BuildingProxy::Instance()->GetBuildingByBuildingDefId(ruin);
  const auto step = house ? BuildingUpgradeInfoProxy::Instance()->GetUpgradeInfo(house) : nullptr;
  // The step is null if the house isn't there. It also wants at least 20 free places for wood.
  if (!step || !step->hasNext() || !BuildingUpgradeInfoProxy::IsUserLevelUnlock(ruin) ||
      Supplies::RoomFor(wood) < narrowest || Lacking(step->materials) > 0)
    return false;
  return Did("old house", Do({[&] { return game_.Tap(Sight::Thing(house->startGrid)); },
                              [&] { return game_.Sees("BuySplitMaterialUI"); },
                              [&] { return game_.Tap(top + "BuySplitMaterialUI/Frame/Confirm"); }}));
}

bool Florist::OpenLand()
{
  // The same test as in Decorate and, in addition, each of the costs has to be covered.
  const auto forSale = BlockProxy::Instance()->GetAll([](const BlockInfo& block) {
    return !block.bUnlock && block.isPreBlockUnlock() && block.isReachLevel() &&
           std::ranges::all_of(block.unlockEntitys(), [](const EntityData& cost) { return cost.bOk(); });
  });
  // Twice the savings must be there, so that land doesn't use up the coins for the next building.
  // If that costs 700, Saving gives 800 and land waits for 1600 coins.
  if (forSale.empty() || Sight::Coins() < 2 * Saving()) return false;
  const auto& block = forSale.front();
  // The sign is looked up when the step runs and not before, so it is the one in the scene at that
  // moment.
  return Did("land",
             Do({[&] { return game_.Tap(SignOn(*block)); }, [&] { return game_.Sees("LevelUnlockUI"); },
                 [&] { return game_.Pay(top + "LevelUnlockUI/Frame/Open"); },
                 [&] {
                   game_.Rest(1);
                   // The land itself tells whether it was opened; a payment that went through
                   // isn't taken as proof.
                   return Result(block->bUnlock) << "the land stays closed";
                 }}));
}
