#include "server/items/Depots.h"

#include <algorithm>
#include <map>

#include "config/data/items.h"

const Vd_building_warehouseConfig* Depots::Find(int warehouseId) const
{
  const auto& buildings = town_.state.buildingList;
  for (const auto& level : data_.Rows<Vd_building_warehouseConfig>()) {
    const auto stands = [&](const auto& entry) { return entry.second->buildingDefId == level.buildingDefId; };
    if (level.warehouseId == warehouseId && std::any_of(buildings.begin(), buildings.end(), stands)) {
      return &level;
    }
  }
  return nullptr;
}

int Depots::WarehouseOf(int item) const
{
  const auto* row = data_.Find(&Module_item_defConfig::itemDefId, item);
  return row ? row->warehouseId : 0;
}

int Depots::Held(int warehouseId) const
{
  int held = 0;
  for (const auto& [key, items] : town_.state.itemList) {
    for (const auto& [id, item] : items) {
      if (item->count > 0 && WarehouseOf(item->itemDefId) == warehouseId) held += item->count;
    }
  }
  return held;
}

bool Depots::HasRoom(const Vo::IntMap& gains) const
{
  if (town_.isNeighbour()) return true;  // neighbours always have room
  std::map<int, int> gained;
  for (const auto& [entityId, count] : gains) {
    const int warehouseId = WarehouseOf(Town::ItemOf(entityId));
    const auto* depot = count > 0 ? Find(warehouseId) : nullptr;
    if (depot && Held(warehouseId) + gained[warehouseId] >= depot->itemLimit) return false;
    gained[warehouseId] += count;
  }
  return true;
}
