#pragma once

#include "catalogue/UIFactoryDisplayRule.h"
#include "config/data/items.h"
#include "items/goods/ItemInfo.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

class GameDragDropItem;
class PutItem;

// A thing that the build shop offers: its picture, how many the player has and may have, and its price or
// what it needs. Its icon can be dragged onto the map.
class FactoryThingItem : public Component {
  REFLECTED
 public:
  Ref<Label> ItemName, ItemDesc, ItemCount, Stock, Max, AffordNum;
  Ref<Label> Kinds;  // what the number counts, when it isn't only this thing
  Ref<Sprite> Icon, DragArrow, Lock, Hint, AffordIcon;

  void Set(const Module_item_storeConfig* row);
  const Module_item_storeConfig* storeCfg = nullptr;
  Ref<GameDragDropItem> Draggable() const;
  bool isLock() const;
  int lockLv() const { return storeCfg->level; }
  int curItemCount() const { return item ? item->itemCount() : 0; }
  int maxItemCount() const;
  int Built() const;  // how many count against the limit
  void Refresh();

 protected:
  void OnEnable() override { Refresh(); }

 private:
  bool isMissing() const;  // the player must collect it first
  void updateView();
  void lockView(const std::string& reason, bool hasLock);
  void collectView();
  void eventLockView();
  void unlockView();
  std::string formatNumber(UIFactoryDisplayRule::Mode m, int owned, int limit) const;
  bool IsCountShared() const;
  void ShowKinds();
  void showAffordInfo(bool isShown, int defId);
  void RefreshHint(bool isPressed, const std::shared_ptr<PutItem>& item);

  ItemInfoPtr item;
};
