#pragma once

#include <string>

#include "config/data/items.h"
#include "core/Singleton.h"
#include "platform/scene/Object.h"

// The red dots of the build shop: on what a player may build more of since the last level, until some of it
// was put. They are kept on the device, for each player.
class HintManager : public SingletonProvider<HintManager> {
 public:
  static constexpr int defaultValue = 0, trueValue = 10000;  // the limit that was seen; above: one to be seen

  Ref<Object> EntranceHint;  // on the button that opens the shop

  bool IsItemHint(const Module_item_storeConfig& row) const;
  bool IsTabHint(const std::string& weight) const;
  bool IsEntranceHint() const;
  void AutoUpdateItemsHint();  // once a level
  void HideItemHint(int itemDefId);

 private:
  static void UpdateItemHint(const Module_item_storeConfig& row);
  static std::string GetStoreHintKey(int itemDefId);
};
