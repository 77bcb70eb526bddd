#pragma once

#include <string>

#include "core/Singleton.h"
#include "platform/base/Vector.h"

// The levels of market shops: what experience they take, how many places they open, and their badges. Levels
// that no row has give 0, "" and white.
class TradingSystemExpHelper : public SingletonSimple<TradingSystemExpHelper> {
 public:
  int GetMaxShopLevel() const;
  int GetShopLevel(int shopExp) const;  // -1 below the first one
  std::string GetShopLevelIcon(int shopLevel) const;
  Color GetShopLevelOutlineColor(int shopLevel) const;  // of the number on the badge
  int GetSlotCountByLevel(int shopLevel) const;
  int GetShopLevelLowerExp(int shopLevel) const;
  int GetShopLevelUpperExp(int shopLevel) const;  // that of the highest level is its lower one
};
