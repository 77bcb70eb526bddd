/*
 * Checks where buildings may stand and changes the town accordingly. Positions become rectangles
 * of cells, which `Check` compares with the open land and with the rectangles of the buildings
 * already there. `Put`, `Move` and `Turn` go through `Check` before they change anything, and
 * `RoomFor` uses it to try out cells. A building's id, end time and ribbon are set together in
 * `StartStep`, which serves new buildings and upgrades alike. What isn't allowed ends in
 * `Refused`.
 */
#include "server/building/Construction.h"

#include <algorithm>
#include <cstdio>

#include "config/data/ground.h"
#include "platform/base/Text.h"

namespace {

enum Facing { East = 1, South, West, North };

// Whether two things may cover the same cells. In the flower shop each layer has its own things. Outside only
// decorations of different subtypes can, for example a lamp on a path.
bool CanShareCells(const Vd_buildingConfig& one, const Vd_buildingConfig& other)
{
  constexpr int shop = 2, decoration = 22, subtype = 10000;
  if (one.position == shop) return one.layer != other.layer;
  // Dividing by 10000 drops the last four digits, so ids that differ only there are of one subtype
  // and can't overlap. 220001 and 220002 both give 22, while 230001 gives 23.
  return one.type == decoration && other.type == decoration &&
         one.buildingDefId / subtype != other.buildingDefId / subtype;
}

}  // namespace

// A rectangle of cells. Both corners belong to it.
struct Construction::Area {
  int x = 0, y = 0, toX = 0, toY = 0;

  bool Contains(int cellX, int cellY) const
  {
    return x <= cellX && cellX <= toX && y <= cellY && cellY <= toY;
  }
  bool Meets(const Area& other) const
  {
    // Corners are inclusive, so touching numbers count as an overlap: 1 to 2 meets 2 to 3, but not
    // 3 to 4.
    return x <= other.toX && other.x <= toX && y <= other.toY && other.y <= toY;
  }
};

Vo::Building& Construction::Find(const std::string& cell, int layer) const
{
  Vo::Building* building = layer > 0 ? town_.BuildingAt(cell, layer) : nullptr;
  if (!building) throw Refused{};
  return *building;
}

const Vd_buildingConfig& Construction::KindOf(const Vo::Building& building) const
{
  const auto* kind = data_.Find(&Vd_buildingConfig::buildingDefId, building.buildingDefId);
  if (!kind) throw Refused{};
  return *kind;
}

Construction::Area Construction::AreaOf(const Vd_buildingConfig& kind, const std::string& cell,
                                        int facing) const
{
  Area area;
  std::sscanf(cell.c_str(), "%dx%d", &area.x, &area.y);
  int width = kind.areas.size() == 2 ? kind.areas[0] : 1, depth = kind.areas.size() == 2 ? kind.areas[1] : 1;
  if (facing == East) std::swap(width, depth);
  // The first cell counts too, hence the minus one. A width of 2 and a depth of 3 from 10x20 end
  // at 11x22.
  area.toX = area.x + width - 1;
  area.toY = area.y + depth - 1;
  return area;
}

std::vector<Construction::Area> Construction::OpenLand(int groundType) const
{
  const auto open = town_.ReadInfo<std::vector<int>>("USER_INFO_TYPE_BLOCK");
  std::vector<Area> areas;
  for (const auto& block : data_.Rows<Vd_ground_blockConfig>()) {
    // A ground type of 0 or less accepts blocks of every type.
    const bool isMeant = groundType <= 0 || block.blockType == groundType;
    if (!isMeant || std::find(open.begin(), open.end(), block.blockId) == open.end()) continue;
    for (const int id : block.areaIds) {
      const auto* row = data_.Find(&Vd_ground_areaConfig::areaId, id);
      if (row) areas.push_back({row->startingX, row->startingY, row->endingX, row->endingY});
    }
  }
  return areas;
}

void Construction::Check(const Vd_buildingConfig& kind, const std::string& cell, int facing, int self) const
{
  if (facing < East || facing > North) throw Refused{};
  const Area area = AreaOf(kind, cell, facing);
  const auto land = OpenLand(kind.position);
  // Each cell is looked up separately, so a building may reach across two open areas that lie side
  // by side. One cell outside the open land is enough to refuse it.
  for (int x = area.x; x <= area.toX; x++) {
    for (int y = area.y; y <= area.toY; y++) {
      const auto contains = [&](const Area& open) { return open.Contains(x, y); };
      if (std::none_of(land.begin(), land.end(), contains)) throw Refused{};
    }
  }
  for (const auto& [place, ground] : town_.state.groundList) {
    for (const int number : {ground->layer1, ground->layer2, ground->layer3}) {
      const auto* other = town_.state.buildingList.Get(number);
      // Without skipping itself, a building that moves by one cell or turns on the spot would
      // collide with its own old place.
      if (!other || (*other)->decorId == self) continue;
      const auto* row = data_.Find(&Vd_buildingConfig::buildingDefId, (*other)->buildingDefId);
      if (!row) continue;
      const bool isSamePlace =
          place == cell && row->layer == kind.layer;  // a town stores only one thing there
      const bool isOver = AreaOf(*row, place, (*other)->orient).Meets(area);
      // The same cell and layer is refused even for things that could otherwise share cells,
      // because the second would replace the first in the ground list.
      if (isSamePlace || (isOver && !CanShareCells(kind, *row))) throw Refused{};
    }
  }
}

std::string Construction::RoomFor(const Vd_buildingConfig& kind, int facing) const
{
  for (const Area& land : OpenLand(kind.position)) {
    for (int x = land.x; x <= land.toX; x++) {
      for (int y = land.y; y <= land.toY; y++) {
        const std::string cell = Town::CellAt(x, y);
        // A refusal only means that this cell doesn't fit, so the search goes on. Other exceptions
        // still leave the method.
        try {
          Check(kind, cell, facing);
          return cell;
        } catch (const Refused&) {
        }
      }
    }
  }
  throw Refused{};
}

int Construction::Limit(const Vd_buildingConfig& kind) const
{
  constexpr int bed = 21;
  const int level = town_.state.profile->level;
  int reached = 0, limit = 0;
  const auto consider = [&](int from, int count) {
    // Keeps the row with the highest level that the player has reached, so the rows needn't be
    // sorted. With 2 from level 1, 4 from level 5 and 6 from level 10, a player of level 7 may
    // have 4. If no row fits, the limit stays 0 and `Put` refuses.
    if (from > level || from < reached) return;
    reached = from;
    limit = count;
  };
  if (kind.type == bed) {
    for (const auto& row : data_.Rows<Vd_plant_fieldcountConfig>()) consider(row.level, row.count_2101);
  } else {
    for (const auto& row : kind.limits) consider(Text::ToNumber<int>(row.level).value_or(0), row.limit);
  }
  return limit;
}

Vo::Building& Construction::Put(const Vd_buildingConfig& kind, const std::string& cell, int facing, int now)
{
  const auto& buildings = town_.state.buildingList;
  const auto isAlike = [&](const auto& entry) {
    return entry.second->buildingDefId / 10000 == kind.buildingDefId / 10000;
  };
  // The new building isn't counted yet, so reaching the limit already refuses: with a limit of 4,
  // the fourth can be placed and the fifth can't.
  if (std::count_if(buildings.begin(), buildings.end(), isAlike) >= Limit(kind)) throw Refused{};
  Check(kind, cell, facing);
  // Limit and place are checked first, so the item isn't taken for a building that can't stand
  // there.
  town_.Take(kind.buildingDefId, 1);
  town_.Build(kind.buildingDefId, cell, facing);
  Vo::Building& building = Find(cell, kind.layer);
  StartStep(building, kind.buildingDefId, now);
  return building;
}

void Construction::TakeBack(const std::string& cell, int layer)
{
  const Vo::Building& building = Find(cell, layer);
  // The id and the number are copied because `building` refers to the entry that is erased below.
  const int defId = building.buildingDefId;
  if (!KindOf(building).storable) throw Refused{};
  const std::string number = std::to_string(building.decorId);
  town_.Place(cell, layer, 0);
  town_.state.buildingList.erase(number);
  town_.Add(defId, 1);
}

void Construction::Move(const std::string& from, int layer, const std::string& to)
{
  const Vo::Building& building = Find(from, layer);
  const Vd_buildingConfig& kind = KindOf(building);
  if (!kind.movable) throw Refused{};
  Check(kind, to, building.orient, building.decorId);
  // The old place must be cleared first. If `to` is the same cell, the other order would remove
  // the building from the ground again.
  town_.Place(from, layer, 0);
  town_.Place(to, layer, building.decorId);
}

void Construction::Turn(const std::string& cell, int layer, int facing)
{
  Vo::Building& building = Find(cell, layer);
  Check(KindOf(building), cell, facing, building.decorId);
  building.orient = facing;
}

const Vd_building_upgradeConfig* Construction::StepFrom(int defId) const
{
  return data_.Find(&Vd_building_upgradeConfig::buildingDefId, defId);
}

const Vd_building_upgradeConfig* Construction::StepTo(int defId) const
{
  return data_.Find(&Vd_building_upgradeConfig::upgradeBuildingId, defId);
}

void Construction::StartStep(Vo::Building& building, int defId, int now) const
{
  const auto *step = StepTo(defId), *own = StepFrom(defId);
  building.buildingDefId = defId;
  // 0 means that nothing has to be waited for. A step of 60 that starts at 1000 ends at 1060.
  building.effectiveTime = step && step->upgradeTime > 0 ? now + step->upgradeTime : 0;
  // True also when the building needs no ribbon, so callers can read it as "nothing left to cut".
  building.cutRibbon = !own || !own->cutRibbon;
}
