#pragma once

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
  const Module_item_storeConfig& storeCfg() const { return *row_; }
  Ref<GameDragDropItem> Draggable() const;
  bool isLock() const;
  int lockLv() const { return row_->level; }
  int curItemCount() const { return item_ ? item_->itemCount() : 0; }
  int Built() const;  // how many count against the limit
  void Refresh();

 protected:
  void OnEnable() override { Refresh(); }

 private:
  bool isMissing() const;  // the player must collect it first
  void updateView();
  void lockView(const std::string& reason, bool hasLock);
  void unlockView();
  bool IsCountShared() const;
  void ShowKinds();
  void showAffordInfo(bool isShown);
  void RefreshHint(bool isPressed, const std::shared_ptr<PutItem>& item);

  const Module_item_storeConfig* row_ = nullptr;
  ItemInfoPtr item_;
};
