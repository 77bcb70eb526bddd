/*
 * Builds the flower shop from wall and floor pieces and answers what may stand or walk where.
 * `Init` runs on waking and again after each unlocked block: it works out the sizes from the
 * player's level, lists the cells and places the pieces. `things` remembers the piece of each
 * cell, so a later `Init` makes only the new ones, unless a shop drawn in gray has opened and must
 * be redrawn. The questions read the lists that `Init` filled, so it has to come first. Door
 * events are counted to move the door.
 */
#include "shop/FlowerShopCtrller.h"

#include <algorithm>
#include <set>

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "core/grid/CommonItemID.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "items/goods/ID.h"
#include "items/town/BlockProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/things/FlowerShopPutItem.h"
#include "map/things/ThingKinds.h"
#include "platform/input/Input.h"
#include "render/ThingDepthManager.h"
#include "shop/FlowerShopDoorCtrller.h"
#include "shop/FlowerShopOpenDoorEvent.h"
#include "ui/drag/tk2dUIItemWrapper.h"
#include "ui/parts/Utility.h"

REFLECT(FlowerShopCtrller, ThingCtrller, DecoPiece, LeftWallPolygon, RightWallPolygon, OPTIONAL(DoorInstance))
REFLECT(InitAreaCtrller, Component)

namespace {

// The map doesn't make these things: the shop shows its own walls, floors and door.
const ThingKinds::Kind pieces[] = {{ThingType::FlowerShopWallAndfloor, {.items = ThingKinds::Nothing}},
                                   {CommonItemID::Door_Subtype, {.items = ThingKinds::Nothing}}};

bool Has(const std::vector<Grid>& grids, const Grid& grid)
{
  return std::find(grids.begin(), grids.end(), grid) != grids.end();
}

bool IsUnlocked(const Grid& grid)
{
  const auto block = BlockProxy::Automatic()->GetBlockByGrid(grid);
  return block && block->bUnlock;
}

int PlayerLevel()
{
  // -1 stands for a missing user. `Init` then returns at once and leaves the shop as it is.
  const auto user = UserDataManager::Automatic()->user;
  return user ? user->level : -1;
}

}  // namespace

void FlowerShopCtrller::Awake()
{
  ThingCtrller::Awake();
  for (const std::string* name : FlowerShopOpenDoorEvent::All()) On(*name, &FlowerShopCtrller::OnDoor);
  // `OnDestroy` has to take this back, or the map would keep calling a shop that is gone.
  if (MapCtrller::I) MapCtrller::I->UnlockBlockCallback += {this, &FlowerShopCtrller::onBlockUnlocked};
  Init(PlayerLevel());
  if (const auto area = object()->Find("InitArea")) area->Add<InitAreaCtrller>();
}

void FlowerShopCtrller::OnEnable()
{
  ThingCtrller::OnEnable();
  m_OpenDoorCount = 0;
}

// The door stays open until the last customer has passed it.
void FlowerShopCtrller::OnDoor(const std::string& event, const Args&)
{
  const bool comes = event == FlowerShopOpenDoorEvent::OpenDoor;
  // The count is tested before it goes up and after it has gone down, so only the first to come
  // and the last to leave move the door. Two customers give 1, 2, 1, 0: it opens at the first step
  // and closes at the fourth.
  if (comes && m_OpenDoorCount == 0) OpenDoor();
  m_OpenDoorCount += comes ? 1 : -1;
  if (!comes && m_OpenDoorCount == 0) CloseDoor();
}

void FlowerShopCtrller::MoveDoor(bool isToOpen)
{
  doorOpen = isToOpen;
  FlowerShopDoorCtrller::CheckInstanceCall(
      [isToOpen](FlowerShopDoorCtrller& door) { door.SetOpen(isToOpen); });
}

void FlowerShopCtrller::OnDestroy()
{
  if (MapCtrller::I) MapCtrller::I->UnlockBlockCallback -= {this, &FlowerShopCtrller::onBlockUnlocked};
  ThingCtrller::OnDestroy();
}

void FlowerShopCtrller::onBlockUnlocked(const std::shared_ptr<BlockInfo>&)
{
  Init(PlayerLevel());
}

void FlowerShopCtrller::OnClicked()
{
  ThingCtrller::OnClicked();
  // While this callback is set, the tap goes to it as a map cell and the camera isn't sent to the
  // shop.
  if (MapCtrller::I && MapCtrller::I->ClickBlockCallback)
    return MapCtrller::I->ClickBlockCallback(MapCtrller::I->ScreenPosToGrid(Input::AveragePosition()));
  if (Focus::I) Focus::I->ShowBeside({}, {Area()});
}

// Making the shop

void FlowerShopCtrller::Init(int lv)
{
  const auto pivot = FlowerShopPutItem::Corner();
  if (lv == -1 || !pivot) return;
  if (MapCtrller::I) MapCtrller::I->InitBlockAutoUnlock();
  Pivot = *pivot;
  object()->localPosition = Vec3(Pivot.Position());
  const MapCtrller::ShopAreas areas = MapCtrller::FlowerShopCalculate(lv);
  isOpen = !areas.mine.empty();
  calSize(areas.allAreas, SizeX, SizeY);
  calSize(areas.mine, MySizeX, MySizeY);
  // These two need the real size, before a closed shop takes on the size that is only drawn. While
  // both sizes are 0 there are no open cells, and the record starts and ends at `Pivot`.
  FindOpenAndCloseGrids();
  UpdateRecord();
  // Has to be read before the next line overwrites `fakingDefault`. It is true when the shop has
  // opened since the last `Init`, so the gray pieces must be drawn anew.
  const bool revert = isOpen && fakingDefault;
  fakingDefault = !isOpen;
  if (!isOpen && !areas.blocks.empty()) calSize(areas.blocks.front()->areaIds, MySizeX, MySizeY);

  doorGrids = CommonItemID::DoorsPosition;
  doors.clear();
  for (const Grid& door : doorGrids) {
    doors.push_back(door.Y());
    things.erase(door.ToServerGridId());
  }
  // The builders append to these lists, so they start empty. `things` isn't cleared, which lets
  // `putOne` find the pieces that already stand.
  for (Grids* grids : {&wallGrids, &leftWallGrids, &rightWallGrids, &floorGrids}) grids->clear();
  BuildWall(WallType::Left, isOpen, revert);
  BuildWall(WallType::Right, isOpen, revert);
  BuildFloor(isOpen, revert);
  UpdateOutline();
  if (DoorInstance) DoorInstance->object()->SetActive(false);
  ThingDepthManager::Instance()->SortStaticThings();
}

void FlowerShopCtrller::calSize(const std::vector<int>& areas, int& x, int& y) const
{
  // Counts the cells from the outermost edge of the listed areas to the corner, both included:
  // with `Pivot` at X 30 and an area from 21 to 25, x is 30 - 21 + 1 = 10. Without a matching area
  // both stay 0.
  x = y = 0;
  for (const auto* area : ConfigManager::FindAll<Vd_ground_areaConfig>()) {
    if (std::find(areas.begin(), areas.end(), area->areaId) == areas.end()) continue;
    x = std::max(x, Pivot.X() - std::min(area->startingX, area->endingX) + 1);
    y = std::max(y, Pivot.Y() - std::min(area->startingY, area->endingY) + 1);
  }
}

void FlowerShopCtrller::FindOpenAndCloseGrids()
{
  closeGrids.clear();
  openGrids.clear();
  const auto add = [](Grids& grids, const Grid& grid) {
    if (IsUnlocked(grid)) grids.push_back(grid);
  };
  // The corner belongs to this line only; the next one stops before it, so no cell is listed
  // twice.
  for (int x = Pivot.X() - MySizeX; x <= Pivot.X(); x++) add(closeGrids, {x, Pivot.Y()});
  for (int y = Pivot.Y() - MySizeY; y < Pivot.Y(); y++) add(closeGrids, {Pivot.X(), y});
  for (int y = Pivot.Y() - MySizeY; y < Pivot.Y(); y++) {
    for (int x = Pivot.X() - MySizeX; x < Pivot.X(); x++) add(openGrids, {x, y});
  }
}

void FlowerShopCtrller::UpdateRecord()
{
  const auto record = MapCtrller::I ? MapCtrller::I->GetFlowerShopThing() : nullptr;
  if (!record) return;
  record->End = Pivot;
  record->Start = {Pivot.X() - MySizeX, Pivot.Y() - MySizeY};
  record->Trans = object();
  MapCtrller::I->ShopThingInfoCache = nullptr;
}

void FlowerShopCtrller::UpdateOutline()
{
  if (!m_Collider) return;
  const Vec2 wall(0, 1.8f), back = MapMath::XVector + MapMath::YVector;
  // `back` is the corner of the walls on the ground, and `left + right - back` is the front corner
  // of the floor. The outline goes round the floor and over the walls, which count as 1.8 high.
  const Vec2 left = back - MapMath::XVector * static_cast<float>(MySizeX),
             right = back - MapMath::YVector * static_cast<float>(MySizeY);
  m_Collider->points = {left + right - back, right, right + wall, back + wall, left + wall, left};
}

void FlowerShopCtrller::BuildWall(WallType side, bool open, bool revert)
{
  const bool isLeft = side == WallType::Left;
  const int size = isLeft ? SizeX : SizeY, mySize = isLeft ? MySizeX : MySizeY;
  const auto& outline = isLeft ? LeftWallPolygon : RightWallPolygon;
  // Counting from 1 leaves out the corner, so a size of 4 gives three pieces. The smaller size
  // wins, which keeps the open part within the whole shop.
  for (int i = 1; i < std::min(size, mySize); i++) {
    const Grid cell = isLeft ? Grid(Pivot.X() - i, Pivot.Y()) : Grid(Pivot.X(), Pivot.Y() - i);
    if (!isLeft && std::find(doors.begin(), doors.end(), cell.Y()) != doors.end()) continue;
    CacheInfo info;
    info.WallType = side;
    info.Start = cell;
    const auto decos = getDecos(cell, info, isLeft ? "default_wall_left" : "default_wall_right", 2);
    const Ref<Object> piece = putOne(open, revert, decos, info, true);
    if (piece && outline) {
      // A piece from an earlier `Init` already has a collider. It goes at once, since `WallAt`
      // tests whichever collider it gets from the piece.
      for (const auto& old : piece->GetAll<Collider>()) old->DestroyNow();
      const auto collider = piece->Add<Collider>();
      collider->shape = Collider::Shape::Polygon;
      collider->points = outline->points;
    }
    wallGrids.push_back(cell);
    (isLeft ? leftWallGrids : rightWallGrids).push_back(cell);
  }
}

void FlowerShopCtrller::BuildFloor(bool open, bool revert)
{
  for (int i = 1; i < std::min(SizeX, MySizeX); i++) {
    for (int j = 1; j < std::min(SizeY, MySizeY); j++) {
      CacheInfo info;
      info.Start = {Pivot.X() - i, Pivot.Y() - j};
      floorGrids.push_back(info.Start);
      const auto decos = getDecos(info.Start, info, "default_floor", 1);
      putOne(open, revert, decos, info, false);
    }
  }
}

FlowerShopDeco::Names FlowerShopCtrller::getDecos(const Grid& grid, CacheInfo& info,
                                                  const std::string& defaultRes, int defaultLayer) const
{
  FlowerShopDeco::Names names{"PlaceHolder", "PlaceHolder", "PlaceHolder"};
  // Layers count from 1 and slots from 0, so a wall's default for layer 2 goes to slot 1. A piece
  // of the shop in that slot replaces it below.
  names[defaultLayer - 1] = defaultRes;
  const auto ground = BuildingProxy::Automatic()->getGroundByGrid(grid);
  if (!ground) return names;
  const int decorIds[] = {ground->layer1, ground->layer2, ground->layer3};
  for (int slot = 0; slot < 3; slot++) {
    const auto building = BuildingProxy::Automatic()->getBuildingByDecorId(decorIds[slot]);
    if (!building) continue;
    const auto type = static_cast<ThingType>(ID::ItemMainType(building->buildingDefId));
    const bool isOfShop = type == ThingType::FlowerShopWallAndfloor;
    if (isOfShop) {
      info.DefIds[slot] = building->buildingDefId;
      names[slot] = std::to_string(building->buildingDefId);
    }
    if (isOfShop || type == ThingType::Decorations) info.orients[slot] = building->orient;
  }
  return names;
}

Ref<Object> FlowerShopCtrller::putOne(bool open, bool revert, const FlowerShopDeco::Names& decos,
                                      CacheInfo info, bool addSortDepth)
{
  const std::string key = info.Start.ToServerGridId();
  if (const CacheInfo* known = things.Get(key)) {
    // A known piece is returned untouched and the fresh `info` is dropped, so what it read reaches
    // neither the picture nor `things`.
    if (!revert) return known->Deco->object();
    // The piece is taken over before `erase`, which destroys the entry that `known` points to.
    info.Deco = known->Deco;
    things.erase(key);
  } else {
    info.Deco = DecoPiece->object()->Clone(object())->Get<FlowerShopDeco>();
  }
  const Ref<Object> piece = info.Deco->object();
  piece->SetActive(true);
  piece->name = info.Start.ToString();
  piece->SetPosition(Vec3(info.Start.Position()));
  info.Open = open;
  info.Deco->SetSprites(open, info.WallType, decos, info.orients, info.Start, addSortDepth);
  info.UpdateGrids();
  things[key] = std::move(info);
  return piece;
}

void FlowerShopCtrller::CacheInfo::SetDef(int layer, int def)
{
  DefIds[layer - 1] = def;
  UpdateGrids();
}

void FlowerShopCtrller::CacheInfo::UpdateGrids()
{
  grids.clear();
  for (int slot = 0; slot < 3; slot++) {
    const int subtype = ID::ItemSubType(DefIds[slot]);
    // Floors and carpets mustn't close their cells to customers, so they cover nothing. -1 is an
    // empty slot.
    if (DefIds[slot] == -1 || subtype == CommonItemID::FlowerShopFloor_SubType ||
        subtype == CommonItemID::Carpet_Subtype)
      continue;
    const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, DefIds[slot]);
    if (!row || row->areas.size() < 2) continue;
    // A piece turned to the east swaps its two measures: areas of 2 and 1 cover Start and Start +
    // (0, 1) instead of Start and Start + (1, 0).
    const bool isTurned = orients[slot] == static_cast<int>(PutItemOrient::East);
    for (int a = 0; a < row->areas[0]; a++) {
      for (int b = 0; b < row->areas[1]; b++) {
        const Grid cell = Start + (isTurned ? Grid(b, a) : Grid(a, b));
        if (!Has(grids, cell)) grids.push_back(cell);
      }
    }
  }
}

void FlowerShopCtrller::UpdateDecroOrient(const Grid& grid, int layer, PutItemOrient orient)
{
  CacheInfo* info = things.Get(grid.ToServerGridId());
  if (!info || layer < 1 || layer > 3) return;
  info->orients[layer - 1] = static_cast<int>(orient);
  info->UpdateGrids();
}

// Questions

Bounds FlowerShopCtrller::Area() const
{
  Bounds area;
  for (const Grid& cell : floorGrids) area.Add(MapMath::AreaOf(cell, cell));
  return area;
}

Grid FlowerShopCtrller::Center() const
{
  if (leftWallGrids.empty() || rightWallGrids.empty()) return Pivot;
  // Takes the middle piece of each wall and moves two cells towards the corner. Five left pieces
  // at X 9 to 5 have 7 in the middle, which gives X 9.
  return {leftWallGrids[leftWallGrids.size() / 2].X() + 2, rightWallGrids[rightWallGrids.size() / 2].Y() + 2};
}

const FlowerShopCtrller::Grids& FlowerShopCtrller::GetDoorAndOpenCloseGrids(Grids& door, Grids& open,
                                                                            Grids& close) const
{
  // The caller's lists are overwritten, then things on layers 2 and 3 move their cells from open
  // to closed. The walls are returned by reference, so the next `Init` changes them.
  door = doorGrids;
  open = openGrids;
  close = closeGrids;
  for (const auto& [key, info] : things) {
    if (info.DefIds[1] < 1 && info.DefIds[2] < 1) continue;
    for (const Grid& cell : info.grids) {
      if (!Has(close, cell)) close.push_back(cell);
      open.erase(std::remove(open.begin(), open.end(), cell), open.end());
    }
  }
  return wallGrids;
}

PutItemOrient FlowerShopCtrller::GetDoorOrWallOrient(const Grid& pos) const
{
  // The corner counts as West here, like the right wall, but as Left in `EstimateWallType`.
  return pos.X() == Pivot.X() ? PutItemOrient::West : PutItemOrient::East;
}

FlowerShopCtrller::WallType FlowerShopCtrller::EstimateWallType(const Grid& grid) const
{
  return grid.X() == Pivot.X() && grid.Y() != Pivot.Y() ? WallType::Right : WallType::Left;
}

int FlowerShopCtrller::IsOverlapsWallAreas(const Grid& s, const Grid& e) const
{
  // A wall cell sets 1 and lets the walk go on, since a door, the corner or a person in a later
  // cell must replace that answer and end it. A free cell leaves the code alone. People are looked
  // for only on cells that are neither door, wall nor corner.
  int code = -1;
  Utility::ForeachStart2End(s, e, [&](const Grid& cell) {
    for (const Grid& door : doorGrids) {
      if (cell == door || cell == door - Grid(1, 0)) {
        code = cell == door ? 2 : 4;
        return false;
      }
    }
    if (Has(wallGrids, cell)) {
      code = 1;
      return true;
    }
    const bool isCorner = cell == Pivot;
    if (!isCorner && !FeatureAnswers::HasPeople(cell, cell)) return true;
    code = isCorner ? 0 : 3;
    return false;
  });
  return code;
}

bool FlowerShopCtrller::NeedOverlayWallAreas(int subtype)
{
  return subtype == CommonItemID::Windows_Subtype || subtype == static_cast<int>(DecorationType::Wall);
}

bool FlowerShopCtrller::FitsWalls(int subtype, int overlap)
{
  if (NeedOverlayWallAreas(subtype)) return overlap == 1;
  if (subtype == CommonItemID::Door_Subtype) return overlap == 2;
  // A floor may also be laid under somebody (3) or behind a door (4). Other things that don't
  // belong to a wall or a door need -1.
  return overlap == -1 ||
         (subtype == CommonItemID::FlowerShopFloor_SubType && (overlap == 3 || overlap == 4));
}

int FlowerShopCtrller::GetLayer(int subtype)
{
  // A layer is one more than its slot in `DefIds` and `Sprites`. 0 means no layer, and
  // `GetSpriteByLayer` answers it with no picture.
  switch (static_cast<DecorationType>(subtype)) {
    case DecorationType::Floor:
      return 1;
    case DecorationType::Wall:
    case DecorationType::Door:
    case DecorationType::Floor_Decoration_Walkable:
      return 2;
    case DecorationType::Wall_Decoration:
    case DecorationType::Floor_Decoration_NoneWalkable:
      return 3;
    default:
      return 0;
  }
}

void InitAreaCtrller::Awake()
{
  tk2dUIItemWrapper::AddClick(object(), {this, &InitAreaCtrller::OnClick});
}

void InitAreaCtrller::OnClick()
{
  const auto shop = MapCtrller::I ? MapCtrller::I->GetFlowerShopOnMap() : Ref<FlowerShopCtrller>();
  // `isOverUI` counts only when a closed shop is on the map. Without a shop the message comes in
  // either case.
  const bool isClosed = !shop || (!shop->IsAvailable() && !MapStatus::Instance()->isOverUI);
  if (isClosed) Tell::Message("extensions_unlockLevel", {3});
}
