#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "config/data/items.h"
#include "core/news/Proxy.h"
#include "items/goods/ItemInfo.h"
#include "net/records/town.h"

// All items that are owned in a town. It also answers what depends on the player's level: how many of a
// building may stand, and what missing items cost.
class ItemProxy : public Proxy<ItemProxy>, public IProxy {
 public:
  std::vector<std::shared_ptr<Vo::ModuleItem>> ModuleItemList;  // the server's records, also of unknown items

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;
  bool IsNeeded() const override { return true; }

  ItemInfoPtr GetItemInfo(int itemDefId);  // always the same object; none for an id without a definition
  int GetItemCount(int itemDefId);
  bool AddItem(int itemDefId, int count);
  bool ReduceItem(int itemDefId, int count);  // does nothing when there are fewer
  // All items whose definition fulfils the condition, in the order of the table.
  std::vector<ItemInfoPtr> FindAll(const std::function<bool(const Module_item_defConfig&)>& predicate);

  // How many stand in the town: of this item, or of all items of its kind. If none stands, the number in
  // store.
  int GetCurrentCount(int defId, bool isSubTypeMerged);
  int GetRealTimeOwnLimit(int itemDefId) const;         // at the player's level
  int QuickBuyNeedMoney(int itemDefId, int needCount);  // in gems

 private:
  std::unordered_map<int, ItemInfoPtr> infos_;
};
