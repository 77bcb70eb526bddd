#include "guide/DragGoal.h"

#include "catalogue/GameDragDropItem.h"
#include "farm/FlowerCtrller.h"
#include "farm/PlantIconDisp.h"
#include "farm/PlantProxy.h"
#include "map/ground/MapCtrller.h"
#include "map/things/ConstructionManager.h"
#include "map/things/UtilityItemManager.h"
#include "platform/input/TouchCamera.h"
#include "shop/FlowerShopCtrller.h"

namespace {

Vec2 MiddleOf(const Grid& start, const Grid& end)
{
  return (start.Position() + (end + Grid(1, 1)).Position()) / 2;
}

// The empty bed for this seed that is nearest to the middle of the screen.
std::optional<DragGoal> EmptyBed(int seed)
{
  const auto* row = PlantProxy::RowOf(seed);
  const Vec2 middle = TouchCamera::main()->object()->position().xy();
  std::optional<DragGoal> nearest;
  const auto isEmptyBed = [&](const ThingOnMap& thing) {
    return row && thing.Type == ThingType::Field && thing.Subtype == row->type &&
           MapCtrller::I->IsBlockUnlock(thing.Start, thing.Start) && !FlowerCtrller::At(thing.Start);
  };
  for (const ThingOnMapPtr& bed : MapCtrller::I->GetThingsOnMap(isEmptyBed)) {
    const Vec2 place = MiddleOf(bed->Start, bed->End);
    if (!nearest || (place - middle).length() < (nearest->finger - middle).length())
      nearest = DragGoal{place, place};
  }
  return nearest;
}

}  // namespace

std::optional<DragGoal> DragGoal::For(const Object& icon)
{
  if (!MapCtrller::I || !TouchCamera::main()) return {};
  if (const auto seed = icon.Get<PlantIconDisp>()) return EmptyBed(seed->DefId);
  const auto dragged = icon.Get<GameDragDropItem>();
  const PutItemPtr thing = dragged ? dragged->Item : nullptr;
  if (!thing) return {};
  constexpr int room = 1;  // no finger releases it exactly there
  auto start = UtilityItemManager::FindPlace(*thing, {}, room);
  const auto shop = MapCtrller::I->GetFlowerShopOnMap();
  // The player may have moved the map to the edge of their land, or far away from it.
  if (shop && !(start && UtilityItemManager::HasRoom(*thing, *start, room))) {
    const auto other = UtilityItemManager::FindPlace(*thing, shop->Center(), room);
    if (!start || (other && UtilityItemManager::HasRoom(*thing, *other, room))) start = other;
  }
  if (!start) return {};
  const Grid end =
      ConstructionManager::Instance()->GetConstructionEndGrid(thing->itemDefId(), *start, thing->orient());
  return DragGoal{MiddleOf(*start, *start), MiddleOf(*start, end)};  // the finger holds the first cell
}
