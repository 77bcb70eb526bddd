/*
 * Takes things from the build shop to the map and looks for good places for them. `DropThing`
 * checks the place, gets the thing from stock or buys it, lets the drop function of its kind
 * create it, and hands the result to `Put`. `Put` sends buildings to the `ConstructionManager` and
 * other things to `MapCtrller`. `FindPlace` tries cells by distance and combines the building
 * rules, through `HasRoom`, with tests of what the player would see on the screen.
 */
#include "map/things/UtilityItemManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/VadiriZuz.h"
#include "config/data/items.h"
#include "core/time/ServerTime.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "items/goods/EntityManager.h"
#include "items/goods/ItemLogsProxy.h"
#include "items/goods/ItemProxy.h"
#include "items/goods/ItemRequests.h"
#include "items/goods/Module_item_storeConfigX.h"
#include "items/town/BlockProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "map/things/ConstructionManager.h"
#include "map/things/ThingCtrller.h"
#include "map/things/ThingDrop.h"
#include "map/things/ThingKinds.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "ui/parts/Utility.h"

REFLECT(UtilityItemManager, Component)

namespace {

Sound SoundOf(const PutItem& item)
{
  switch (item.type()) {
    case ThingType::Field:
    case ThingType::Trees:
      return Sound::Sound_Shop_Build02;
    case ThingType::Flower:
      return Sound::Sound_Plant;
    case ThingType::FlowerArrangementWorkbench:
    case ThingType::Manufacturing:
      return Sound::UI_NewBuildingCon;
    case ThingType::Building:
      return item.subtype() == VadiriZuz::ConstValue("flower_stand_subtype") ? Sound::Sound_Shop_Build01
                                                                             : Sound::UI_NewBuildingCon;
    default:
      return Sound::Sound_Shop_Build01;
  }
}

bool IsHouse(ThingType type)
{
  return type == ThingType::Warehouse || type == ThingType::Manufacturing || type == ThingType::Building;
}

// The player couldn't see a thing that stands there, or a house there would hide another house or a bed.
bool IsHiddenOrHides(const Grid& cell, ThingType type)
{
  constexpr int height = 4;  // how many cells a house hides behind it
  // Higher coordinates lie further back. A house on (10,10) hides (11,11) to (14,14), so a thing
  // on (12,12) is refused at i = 2. The other way round, a new house on (10,10) is refused if a
  // house or bed is on one of those four cells. The cell itself isn't tested here.
  const auto isInTheWay = [&](const ThingOnMap& thing) {
    const bool hides = IsHouse(thing.Type);
    const bool isHidden = IsHouse(type) && (hides || thing.Type == ThingType::Field);
    for (int i = 1; i <= height && (hides || isHidden); i++) {
      if (hides && thing.IsIn(cell - Grid(i, i))) return true;
      if (isHidden && thing.IsIn(cell + Grid(i, i))) return true;
    }
    return false;
  };
  return MapCtrller::I->GetThingOnMap(isInTheWay) != nullptr;
}

// Whether a tree or another high thing in front of this cell covers it on the screen.
bool IsCovered(const Grid& cell)
{
  constexpr int farthest = 5, widest = 2;
  // Halfway between the positions of this cell and its diagonal neighbour.
  const Vec2 middle = (cell.Position() + (cell + Grid(1, 1)).Position()) / 2;
  const auto covers = [&](const ThingOnMap& thing) {
    // A coarse test on the grid saves reading the bounds of far things. With a tree on (10,10),
    // the cell (13,12) gives the way (3,2) and is tested further. (13,10) is too far to the side,
    // and (16,15) is too far behind.
    const Grid way = cell - thing.Start;
    const bool isInFront = way.X() + way.Y() > 0 && std::max(way.X(), way.Y()) <= farthest &&
                           std::abs(way.X() - way.Y()) <= widest;
    // `Trans` is empty until the thing was made, so there is no picture to test. Beds and flowers
    // don't count as high.
    if (!isInFront || !thing.Trans || thing.Type == ThingType::Field || thing.Type == ThingType::Flower)
      return false;
    return std::ranges::any_of(thing.Trans->GetInChildren<Renderer>(false), [&](const auto& picture) {
      // The bounds are a rectangle, so empty corners of a picture cover the cell too.
      const Bounds seen = picture->bounds();
      return seen.min.x < middle.x && middle.x < seen.max.x && seen.min.y < middle.y && middle.y < seen.max.y;
    });
  };
  return MapCtrller::I->GetThingOnMap(covers) != nullptr;
}

// A new bed belongs to the others, so that the player sows all in one sweep. This is the one nearest to the
// middle of the screen; none when no bed is in view.
std::optional<Grid> OtherBed(const PutItem& bed, const Grid& middle)
{
  const auto camera = MapMath::MapCamera();
  const auto distance = [&](const ThingOnMapPtr& other) {
    return (other->Start.Position() - middle.Position()).length();
  };
  // Only beds of the same subtype count. For other things, or without a camera, the list stays
  // empty and the result is none.
  const auto beds = MapCtrller::I->GetThingsOnMap([&](const ThingOnMap& other) {
    return bed.type() == ThingType::Field && other.Subtype == bed.subtype() && camera &&
           camera->view().Contains(other.Start.Position());
  });
  const auto nearest = std::ranges::min_element(beds, {}, distance);
  return nearest == beds.end() ? std::nullopt : std::optional((*nearest)->Start);
}

}  // namespace

void UtilityItemManager::Put(const PutItemPtr& item, bool alreadyInMap, const MapCtrller::Done& done,
                             bool sortDepth)
{
  if (!item) return;
  if (ThingKinds::Of(*item).isBuilding) {
    // The `ConstructionManager` takes a `ConstructionItem2`, so the item is cloned into one,
    // whatever its own type is.
    const auto clone = std::make_shared<ConstructionItem2>();
    item->Clone(clone);
    return ConstructionManager::Instance()->Put(clone, alreadyInMap, done, sortDepth);
  }
  // Things that the town already had may stand where they are, so their place isn't checked.
  MapCtrller::I->PutThing(std::dynamic_pointer_cast<PutItem>(item->Clone({})), !alreadyInMap, done,
                          sortDepth);
  MapCtrller::I->SetPredictablePad({});
}

const std::vector<Grid>* UtilityItemManager::ItemConstrainGrids(const PutItem& item) const
{
  const auto places = ThingKinds::Of(item).places;
  return places ? places() : nullptr;
}

bool UtilityItemManager::DropThing(Object*, const PutItemPtr& put, const MapCtrller::Done& done,
                                   const Grid& grid2Drop)
{
  if (!put) return false;
  const int defId = put->itemDefId();
  // The order of the steps matters. The place and the drop function are checked before anything is
  // bought, and the stock is reduced only after the thing was created.
  const ConstructionManager& rules = *ConstructionManager::Instance();
  const Grid end = rules.GetConstructionEndGrid(defId, grid2Drop, put->orient());
  // 0 means that it fits. Any other result goes the way of a refusal, where `TellWhyNot` gets the
  // same cells to explain it.
  if (rules.CanPut(defId, grid2Drop, end, {}) != 0) {
    MapCtrller::I->SetPredictablePad({});
    rules.TellWhyNot(defId, grid2Drop, end, {});
    OpenPanelManager::Instance()->CloseTopWindow(true);
    KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::ThingFactoryUI)->Open();
    return false;
  }
  const auto drop = ThingKinds::Of(*put).drop;
  if (!drop) return false;
  // `end` is the last cell that the thing takes, so one more in both directions gives its far
  // corner. Payment and use of the item both show their effect at this point.
  const Vec3 middle = Grid::GetCenterScreenPosition(grid2Drop, end + Grid(1, 1));
  // With an empty stock, a purchase first adds one and the `Consume` below takes it away again: 0,
  // 1, 0. An owned thing goes from 1 to 0 without a payment.
  const bool isOwned = ItemProxy::Automatic()->GetItemCount(defId) > 0;
  if (!isOwned && !ReduceOrBuyInstead(defId, put->type(), middle)) return false;
  const auto user = UserDataManager::Automatic()->user;
  const PutItemPtr placed = drop({.defId = defId,
                                  .start = grid2Drop,
                                  .end = end,
                                  .orient = put->orient(),
                                  .userId = user ? user->userId : 0,
                                  .time = ServerTime::Now(),
                                  .blockIds = BlockProxy::Automatic()->GetBlockIdsByGrids(grid2Drop, end),
                                  .fail = [](int, const std::string& message) { Tell::Message(message); }});
  // Nothing is taken from the stock here, so a thing that was just bought stays in it.
  if (!placed) return false;
  EntityManager::Instance()->Do(EntityData(EntityBehaviourType::Consume, defId, 1),
                                EntityParam().SpecifyPos(middle));
  FeatureAnswers::HideItemHint(defId);
  // `done` is copied, because the thing may be ready only after this method has returned. The
  // landing starts before the caller is told, and a missing thing is passed on as well.
  const auto land = [done](const Ref<Object>& thing) {
    if (const auto controller = thing ? thing->Get<ThingCtrller>() : Ref<ThingCtrller>())
      controller->PlayLanding();
    done(thing);
  };
  // The thing is new on the map, so `Put` is told not to treat its place as given.
  Put(placed, false, land, true);
  SoundFX::Instance()->PlayFx(SoundOf(*placed));
  return true;
}

bool UtilityItemManager::ReduceOrBuyInstead(int defId, ThingType, Vec3 scrPos)
{
  const auto* row = ConfigManager::Find(&Module_item_storeConfig::itemDefId, defId);
  // Without a row in the shop there is no price: the caller may go on, but nothing is paid or
  // added to the stock.
  if (!row) return true;
  if (row->priceBase <= 0) {
    // The shop only shows it. The player can't buy it, only win it.
    Tell::Message("party_itemTips");
    return false;
  }
  // The callback reports the payment. It has to run within `Do`, because the flag is read right
  // after it.
  bool isPaid = false;
  // The base price only decides whether the thing is for sale. What the player pays is the current
  // price.
  const EntityData cost(row->moneyType, Module_item_storeConfigX::GetRealTimePrice(row));
  EntityManager::Instance()->Do(cost, EntityParam([&] { isPaid = true; }).SpecifyPos(scrPos));
  if (!isPaid) {
    Tell::Message(Utility::GetCurrentNotEnoughText(cost.itemDefId));
    return false;
  }
  const auto user = UserDataManager::Automatic()->user;
  // The stock and the log are updated without waiting for the server, so the caller can use the
  // item at once.
  std::make_shared<ItemBuyReq>(user ? user->userId : 0, defId, 1)->Do();
  ItemProxy::Automatic()->AddItem(defId, 1);
  ItemLogsProxy::Automatic()->AddLog(defId, 1);
  return true;
}

bool UtilityItemManager::HasRoom(const PutItem& item, const Grid& cell, int room)
{
  bool hasRoom = true;
  Utility::ForeachStart2End(cell - Grid(room, room), cell + Grid(room, room), [&](const Grid& one) {
    // `hasRoom` is set anew for each cell, so the walk has to end at the first false. Each cell is
    // tried as the start of the whole thing: `room` 1 means 9 starts, `room` 0 only the cell
    // itself.
    return hasRoom = ConstructionManager::Instance()->CanPut(item.itemDefId(), one, item.orient(), {}) == 0;
  });
  return hasRoom;
}

std::optional<Grid> UtilityItemManager::FindPlace(const PutItem& item, const std::optional<Grid>& near,
                                                  int room)
{
  const auto shop = item.ForFlowerShop() ? MapCtrller::I->MiddleOfFlowerShop() : std::nullopt;
  const Vec2 middle(static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2);
  const Grid seen = MapCtrller::I->ScreenPosToGrid(middle);
  // A given cell comes first, then the flower shop, then another bed, and at last the middle of
  // the screen.
  const Grid from = near ? *near : shop ? *shop : OtherBed(item, seen).value_or(seen);
  // This gives a square of 61 by 61 cells, 3721 in all.
  constexpr int farthest = 30;
  std::vector<Grid> cells;
  Utility::ForeachStart2End(from - Grid(farthest, farthest), from + Grid(farthest, farthest),
                            [&](const Grid& cell) {
                              cells.push_back(cell);
                              return true;
                            });
  const auto distance = [&](const Grid& cell) {
    const Grid way = cell - from;
    // The squared distance gives the same order as the real one, without a root.
    return way.X() * way.X() + way.Y() * way.Y();
  };
  // Cells at the same distance keep the order of the walk, so the same map gives the same place.
  std::stable_sort(cells.begin(), cells.end(),
                   [&](const Grid& a, const Grid& b) { return distance(a) < distance(b); });
  const auto isSeen = [&](const Grid& cell, int around) {
    const Grid end =
        ConstructionManager::Instance()->GetConstructionEndGrid(item.itemDefId(), cell, item.orient());
    bool isGood = true;
    Utility::ForeachStart2End(cell - Grid(around, around), end + Grid(around, around), [&](const Grid& one) {
      // A house may stand behind a tree, so only other things are tested for being covered. As in
      // `HasRoom`, the first bad cell must end the walk.
      isGood = !IsHiddenOrHides(one, item.type()) && (IsHouse(item.type()) || !IsCovered(one));
      return isGood;
    });
    return isGood;
  };
  // Beds are flat. A tree may stand beside them, if they themselves are seen.
  const int seenAround = item.type() == ThingType::Field ? 0 : room;
  // If no such place has room around it, a narrow one that the player sees is better than a hidden one.
  std::optional<Grid> narrow, hidden;
  // The cells come by distance, so the first hit of each sort is the nearest. Say the free cells
  // at 1, 2 and 3 are hidden, narrow and good: the one at 3 is returned at once. Without it, all
  // cells are tried and the one at 2 wins.
  for (const Grid& cell : cells) {
    // This comes first, so the costlier tests run only on cells where the thing fits.
    if (!HasRoom(item, cell, 0)) continue;
    if (HasRoom(item, cell, room) && isSeen(cell, seenAround)) return cell;
    if (!narrow && isSeen(cell, 0)) narrow = cell;
    if (!hidden) hidden = cell;
  }
  // Empty when the thing fits nowhere in the square.
  return narrow ? narrow : hidden;
}
