/*
 * Notes the counts of an item and its depot when it is made, and hands them with the new ones to
 * UserDataManager in Tell.
 */
#include "items/goods/ItemChange.h"

#include "items/goods/DepotProxy.h"
#include "items/goods/ItemInfo.h"
#include "items/town/UserDataManager.h"

// The item must not be null. `depot` is declared before `item_` and so is set first, while `item`
// has not been moved yet.
ItemChange::ItemChange(std::shared_ptr<ItemInfo> item)
    : depot(DepotProxy::Instance()->GetDepotByContainingItemDefId(item->itemDefId)), item_(std::move(item))
{
  data_.itemDefId = item_->itemDefId;
  data_.oldCount = item_->itemCount();
  if (!depot) return;
  data_.buildingDefId = depot->depotConfig->buildingDefId;
  data_.depotId = depot->depotConfig->warehouseId;
  data_.depotOldCount = depot->itemsAmount();
}

void ItemChange::Tell(int count, bool hasAnim, Vec3 startPos)
{
  data_.depotNewCount = depot ? depot->itemsAmount() : 0;
  Tell(data_.oldCount, item_->itemCount(), count, hasAnim, startPos);
}

void ItemChange::Tell(int oldCount, int newCount, int count, bool hasAnim, Vec3 startPos)
{
  // Replaces the count noted by the constructor.
  data_.oldCount = oldCount;
  data_.newCount = newCount;
  data_.animData.Init(hasAnim, data_.itemDefId, count, startPos);
  UserDataManager::Instance()->OnItemChangedCallback(data_);
}
