// Wallpapers and floors. They are changed cell by cell, and only on the screen until the player has decided.

#include <algorithm>
#include <cstdlib>

#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/MissionReports.h"
#include "items/town/UserDataManager.h"
#include "map/ground/MapCtrller.h"
#include "map/things/BuildingPutReq.h"
#include "map/things/BuildingTakeBackReq.h"
#include "map/things/UtilityItemManager.h"
#include "net/RequestPacker.h"
#include "shop/FlowerShopCtrller.h"
#include "shop/FlowerShopDoorCtrller.h"

// Shows the new picture at once and records the change in `tempStore`. Nothing happens when no
// picture in the cell can take the piece, or when it already shows it.
Delegate<void()> FlowerShopCtrller::DecorateContinually(const Grid& cell, const PutItemPtr& put)
{
  if (!put) return {};
  const auto [start, sprite, name] = Paintable(cell, *put);
  if (!sprite || sprite->CurrentSprite() == name) return {};
  // Changes are told apart by picture, not by cell, so all door cells share one entry for the
  // garland.
  const auto isSame = [sprite = sprite](const DecoStoreInfo& change) { return change.sprite == sprite; };
  const bool isKnown = std::any_of(tempStore.begin(), tempStore.end(), isSame);
  // Recorded before `SetSprite`, while the picture still has its old name. A picture that is
  // changed again keeps its first entry, and with it the name that undoing must bring back.
  if (!isKnown)
    tempStore.push_back({start, put->itemDefId(), GetLayer(put->subtype()), sprite->CurrentSprite(), sprite});
  sprite->SetSprite(name);
  if (isKnown) return {};
  return {this, [this, isSame] {
            // Searched anew on each call: other undos may have moved the entries, and `Commit` or
            // `RollBack` may have emptied the list. A second call finds no entry and does nothing.
            const auto change = std::find_if(tempStore.begin(), tempStore.end(), isSame);
            if (change == tempStore.end()) return;
            if (change->sprite) change->sprite->SetSprite(change->SpriteId);
            tempStore.erase(change);
          }};
}

Delegate<void()> FlowerShopCtrller::DecorateOnce(const Grid& cell, const PutItemPtr& put)
{
  return DecorateContinually(cell, put);
}

Delegate<void()> FlowerShopCtrller::DecorateContinually(Vec2 pos, const PutItemPtr& put)
{
  // `PieceAt` reads `*put`, so an empty `put` must be caught first.
  return put ? DecorateContinually(PieceAt(pos, *put), put) : Delegate<void()>();
}

Delegate<void()> FlowerShopCtrller::DecorateOnce(Vec2 pos, const PutItemPtr& put)
{
  return DecorateContinually(pos, put);
}

// Finds the picture in this cell that can take this kind of decoration, and the name of its new picture.
FlowerShopCtrller::Canvas FlowerShopCtrller::Paintable(const Grid& cell, const PutItem& put) const
{
  const auto kind = static_cast<DecorationType>(put.subtype());
  const std::string name = std::to_string(put.itemDefId());
  if (kind == DecorationType::Door) {
    const auto door = FlowerShopDoorCtrller::Standing();
    // Any door cell will do, but the change is stored at the first, where `ShowGarland` reads it.
    const bool isDoor = door && std::find(doorGrids.begin(), doorGrids.end(), cell) != doorGrids.end();
    return isDoor ? Canvas{doorGrids.front(), door->Garland, name} : Canvas{};
  }
  const bool isPaper = kind == DecorationType::Wall;
  const CacheInfo* info = things.Get(cell.ToServerGridId());
  const bool isFloor =
      info && std::find(floorGrids.begin(), floorGrids.end(), info->Start) != floorGrids.end();
  // Equal flags mean a mismatch: wallpaper on a floor cell (true, true), or another piece on a
  // wall cell (false, false).
  if (!info || !info->Deco || isPaper == isFloor) return {};
  const char* const side = !isPaper ? "" : info->WallType == WallType::Right ? "r" : "l";
  return {info->Start, info->Deco->GetSpriteByLayer(kind), name + side};
}

Grid FlowerShopCtrller::PieceAt(Vec2 pos, const PutItem& put) const
{
  const Grid cell = MapCtrller::I->ScreenPosToGrid(pos);
  if (static_cast<DecorationType>(put.subtype()) != DecorationType::Wall) return cell;
  if (const auto wall = WallAt(pos)) return *wall;
  // A finger may miss the wall by this many cells. Farther away the player means something else.
  constexpr int reach = 2;
  const Grid nearest = MapCtrller::I->ScreenPosToGrid(pos, &wallGrids), way = nearest - cell;
  // With the finger over cell (5, 9), a wall at (7, 10) is 2 cells off and is taken. One at (8,
  // 10) is 3 off, so the cell under the finger is returned.
  return std::max(std::abs(way.X()), std::abs(way.Y())) <= reach ? nearest : cell;
}

// The walls are higher than their cells, so this checks their pictures.
std::optional<Grid> FlowerShopCtrller::WallAt(Vec2 pos) const
{
  const Vec3 point(MapCtrller::I->ScreenToWorldPoint(pos));
  for (const Grid& cell : wallGrids) {
    const CacheInfo* info = things.Get(cell.ToServerGridId());
    // The outlines are the colliders that `BuildWall` put on the pieces. A cell without one is
    // passed over.
    const auto outline = info && info->Deco ? info->Deco->object()->Get<Collider>() : Ref<Collider>();
    if (outline && outline->Contains(point)) return cell;
  }
  return {};
}

// Makes everything gray that can't take this kind of decoration.
void FlowerShopCtrller::HightLight(DecorationType dt)
{
  FlowerShopDoorCtrller::CheckInstanceCall([dt](FlowerShopDoorCtrller& door) { door.HightLight(dt); });
  const bool isForDoor = dt == DecorationType::Door,
             isForWalls = dt == DecorationType::Wall || dt == DecorationType::Wall_Decoration;
  for (const auto& [key, info] : things) {
    // Pieces of a closed shop are gray already and must stay so.
    if (!info.Open || !info.Deco) continue;
    // For a floor the lowest picture stays coloured and the middle one turns gray; for walls it is
    // the other way round. For the door both are gray, and `None` brings both back.
    info.Deco->SeUnderGray(isForWalls || isForDoor);
    info.Deco->SetMiddleGray(dt != DecorationType::None && !isForWalls);
  }
}

void FlowerShopCtrller::Commit(const Delegate<void()>& callback)
{
  HightLight(DecorationType::None);
  // Emptied first, so that undo functions handed out earlier find no entry and can't take back
  // what is bought here.
  const auto changes = std::exchange(tempStore, {});
  for (const DecoStoreInfo& change : changes) {
    if (!Replace(change, callback)) {
      if (change.sprite) change.sprite->SetSprite(change.SpriteId);  // the player couldn't pay for it
    } else if (CacheInfo* info = things.Get(change.Start.ToServerGridId())) {
      // Keeps the covered cells in step with the new piece. The garland has no entry in `things`,
      // as `Init` erases the door cells, so it is skipped.
      info->SetDef(change.Layer, change.ItemDefId);
    }
  }
  RequestPacker::Instance()->PackTimer(1, {});  // sends all changes together, and now
  for (const auto type : {MissionConditionType::PlaceBuilding, MissionConditionType::ObtainBuildingCount,
                          MissionConditionType::ObtainSpectialBuildingCount}) {
    if (!changes.empty()) MissionReports::Send(type, 5);
  }
  MapCtrller::I->ManipulateIndoorBuildingsInShop(true, -1);
}

// The old piece goes back into the build shop.
bool FlowerShopCtrller::Replace(const DecoStoreInfo& change, const Delegate<void()>& callback) const
{
  BuildingProxy* const buildings = BuildingProxy::Instance();
  ItemProxy* const items = ItemProxy::Instance();
  const int userId = UserDataManager::Instance()->user ? UserDataManager::Instance()->user->userId : 0;
  const Grid& cell = change.Start;
  // A piece that the player owns needn't be bought. The purchase comes before any change to the
  // town, so a refusal leaves the old piece in place.
  const bool isOwned = items->GetItemCount(change.ItemDefId) > 0;
  if (!isOwned && !UtilityItemManager::Instance()->ReduceOrBuyInstead(
                      change.ItemDefId, ThingType::FlowerShopWallAndfloor,
                      Grid::GetCenterScreenPosition(cell, cell + Grid(1, 1))))
    return false;
  const BuildingInfoPtr old = buildings->GetBuidlingByGrid(cell, change.Layer);
  // The old piece leaves this cell and layer before the new one is added there. One that isn't
  // storable gets no request and doesn't come back as an item.
  if (old && old->buildingConfig && old->buildingConfig->storable) {
    std::make_shared<BuildingTakeBackReq>(userId, cell, static_cast<PutItemLayer>(change.Layer),
                                          old->buildingConfig)
        ->Do();
    items->AddItem(old->building->buildingDefId, 1);
    buildings->DelBuildingInfo(old);
  }
  const BuildingInfoPtr made = buildings->AddBuidingInfo(cell, change.ItemDefId);
  if (!made) return false;
  items->ReduceItem(change.ItemDefId, 1);
  FeatureAnswers::HideItemHint(change.ItemDefId);
  std::make_shared<BuildingPutReq>(
      userId, change.ItemDefId, cell, cell, BlockProxy::Instance()->GetBlockIdsByGrids(cell, cell),
      static_cast<PutItemOrient>(made->building->orient), ServerTime::Now(), made->buildingConfig, callback)
      ->Do();
  return true;
}

void FlowerShopCtrller::RollBack()
{
  // Nothing was bought or sent for these changes, so putting the old pictures back is enough.
  for (const DecoStoreInfo& change : std::exchange(tempStore, {})) {
    if (change.sprite) change.sprite->SetSprite(change.SpriteId);
  }
  HightLight(DecorationType::None);
  MapCtrller::I->ManipulateIndoorBuildingsInShop(true, -1);
}
