#pragma once

#include <string>

#include "config/data/items.h"
#include "core/basics/Singleton.h"
#include "platform/scene/Object.h"

// The red dots of the build shop. They mark things of which the player may build more since the last level,
// until one of them is placed or no more can be built. They are kept on the device for each player.
class HintManager : public SingletonProvider<HintManager> {
 public:
  // Saved for each thing: the limit that the player has seen, plus `trueValue` while it has a dot.
  static constexpr int defaultValue = 0, trueValue = 10000;

  Ref<Object> EntranceHint;  // on the button that opens the shop

  bool IsItemHint(const Module_item_storeConfig& row) const;
  bool IsTabHint(const std::string& weight) const;
  bool IsEntranceHint() const;
  void AutoUpdateItemsHint();  // works only once for each level
  void HideItemHint(int itemDefId);

 private:
  void UpdateItemHint(const Module_item_storeConfig& row);
  std::string GetStoreHintKey(int itemDefId) const;
};
