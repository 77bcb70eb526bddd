#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "config/data/items.h"
#include "core/Proxy.h"
#include "items/ItemInfo.h"
#include "net/records/town.h"

// What is owned in a town, one entry an item, and what depends on the player: how many of a building may
// stand, what missing pieces cost.
class ItemProxy : public Proxy<ItemProxy>, public IProxy {
 public:
  std::vector<std::shared_ptr<Vo::ModuleItem>> ModuleItemList;  // the server's records, unknown items too

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;
  bool IsNeeded() const override { return true; }

  ItemInfoPtr GetItemInfo(int itemDefId);  // always the same one; none for an id without a definition
  int GetItemCount(int itemDefId);
  bool AddItem(int itemDefId, int count);
  bool ReduceItem(int itemDefId, int count);  // all or nothing
  // The items whose definition passes, in the order of the table.
  std::vector<ItemInfoPtr> FindAll(const std::function<bool(const Module_item_defConfig&)>& predicate);

  // How many stand in the town, of the item or of all of its kind; the stock when none does.
  int GetCurrentCount(int defId, bool isSubTypeMerged);
  int GetRealTimeOwnLimit(int itemDefId) const;         // at the player's level
  int QuickBuyNeedMoney(int itemDefId, int needCount);  // in gems

 private:
  std::unordered_map<int, ItemInfoPtr> infos;
};
