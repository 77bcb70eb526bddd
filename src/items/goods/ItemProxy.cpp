/*
 * Keeps the player's item records and answers questions about counts, limits and prices. Init
 * stores the server's records in ModuleItemList, and GetItemInfo joins a record with its
 * definition when an item is first asked for. The list and the ItemInfo share one record, so
 * AddItem and ReduceItem change both at once. Init must come before the first question: an
 * ItemInfo made earlier is kept without its record and would show 0.
 */
#include "items/goods/ItemProxy.h"

#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/ConfigManagerExt.h"
#include "config/RecordExt.h"
#include "config/data/Prices.h"
#include "config/data/buildings.h"
#include "config/data/ground.h"
#include "core/news/SessionParts.h"
#include "items/goods/ID.h"
#include "items/goods/ThingType.h"
#include "items/town/BuildingProxy.h"
#include "items/town/UserDataManager.h"
#include "net/GameInitAck.h"
#include "platform/base/Text.h"

REGISTER SessionParts::Holder(HolderPlace::Item, [] { return ItemProxy::Automatic(); });

void ItemProxy::NewOrClear()
{
  // Both go together, as a kept ItemInfo would still hold a record of the old session.
  ModuleItemList.clear();
  infos_.clear();
}

void ItemProxy::Init(const GameInitAck& ack)
{
  for (const auto& [key, records] : ack.itemList) {
    // Only the first record under each key is used.
    if (!records.empty() && records.begin()->second) ModuleItemList.push_back(records.begin()->second);
  }
}

ItemInfoPtr ItemProxy::GetItemInfo(int itemDefId)
{
  if (itemDefId <= 0) return {};
  const auto known = infos_.find(itemDefId);
  if (known != infos_.end()) return known->second;
  const auto* definition = ConfigManager::Find(&Module_item_defConfig::itemDefId, itemDefId);
  // Unknown ids are not remembered, so each call searches the table again.
  if (!definition) return {};
  auto info = std::make_shared<ItemInfo>(itemDefId, definition);
  const auto record = std::find_if(ModuleItemList.begin(), ModuleItemList.end(),
                                   [&](const auto& item) { return item->itemDefId == itemDefId; });
  if (record != ModuleItemList.end()) info->moduleItem = *record;
  // Later calls return this same object, so every holder sees a changed count.
  return infos_[itemDefId] = info;
}

int ItemProxy::GetItemCount(int itemDefId)
{
  const auto info = GetItemInfo(itemDefId);
  return info ? info->itemCount() : 0;
}

bool ItemProxy::AddItem(int itemDefId, int count)
{
  const auto info = GetItemInfo(itemDefId);
  // A count of 0 is allowed and leaves a record with 0 for an item that had none.
  if (!info || count < 0) return false;
  if (!info->moduleItem) {
    info->moduleItem = ModuleItemList.emplace_back(std::make_shared<Vo::ModuleItem>());
    info->moduleItem->itemDefId = itemDefId;
    info->moduleItem->type = info->itemDef->type;
  }
  int& owned = info->moduleItem->count;
  // Compares with the room that is left, because the sum itself could overflow. With 5 below the
  // maximum, a gain of 10 stops at the maximum.
  owned = count > std::numeric_limits<int>::max() - owned ? std::numeric_limits<int>::max() : owned + count;
  return true;
}

bool ItemProxy::ReduceItem(int itemDefId, int count)
{
  const auto info = GetItemInfo(itemDefId);
  // Takes all or nothing: with 3 owned, a request for 5 fails and leaves 3.
  if (!info || !info->moduleItem || count < 0 || info->moduleItem->count < count) return false;
  info->moduleItem->count -= count;
  return true;
}

std::vector<ItemInfoPtr> ItemProxy::FindAll(
    const std::function<bool(const Module_item_defConfig&)>& predicate)
{
  std::vector<ItemInfoPtr> found;
  for (const auto* definition : ConfigManager::FindAll<Module_item_defConfig>(predicate)) {
    if (auto info = GetItemInfo(definition->itemDefId)) found.push_back(std::move(info));
  }
  return found;
}

int ItemProxy::GetCurrentCount(int defId, bool isSubTypeMerged)
{
  const auto* buildings = BuildingProxy::Same(mode);
  // With isSubTypeMerged, defId is matched as a sub type instead of a full id.
  const size_t placed = isSubTypeMerged ? buildings->GetBuildingListWithFilterItemSubType(defId).size()
                                        : buildings->GetBuildingListByBuildingDefId(defId).size();
  return placed > 0 ? static_cast<int>(placed) : GetItemCount(defId);
}

int ItemProxy::GetRealTimeOwnLimit(int itemDefId) const
{
  const int level = UserDataManager::Same(mode)->UserLevel();
  if (ID::ItemMainType(itemDefId) == static_cast<int>(ThingType::Field)) {
    // Fields have a table of their own, where the row with the highest level the player has
    // reached counts. Below the first row the limit is 0.
    const auto reached = ConfigManager::FindAll<Vd_plant_fieldcountConfig>(
        [&](const auto& row) { return row.level <= level; });
    const auto* highest = ConfigManagerExt::MaxBy(reached, [](const auto* row) { return row->level; });
    return highest ? highest->count_2101 : 0;
  }
  const auto* building = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, itemDefId);
  if (!Vd_buildingConfigExt::NotNullNorEmpty_limits(building)) return 0;
  int highest = std::numeric_limits<int>::min(), limit = 0;
  for (const auto& entry : building->limits) {
    const int from = Text::ToNumber<int>(entry.level).value_or(0);
    // Keeps the highest level reached, so the entries can be in any order. With limits 2 from
    // level 1, 4 from level 5 and 6 from level 10, a player at level 7 gets 4.
    if (from > level || from < highest) continue;
    highest = from;
    limit = entry.limit;
  }
  return limit;
}

int ItemProxy::QuickBuyNeedMoney(int itemDefId, int needCount)
{
  const auto info = GetItemInfo(itemDefId);
  // An unknown item costs 0 as well, so a price of 0 doesn't show that it can be bought.
  return info && needCount > 0 ? Prices::QuickBuy(*info->itemDef, needCount) : 0;
}
