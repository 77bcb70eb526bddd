#pragma once

#include <string>

#include "config/data/buildings.h"
#include "core/basics/Singleton.h"
#include "platform/base/Vector.h"

// The levels of market shops: the experience that each needs, how many shelves it opens, and its badge. For
// an unknown level the results are none, 0, "" and white.
class TradingSystemExpHelper : public SingletonSimple<TradingSystemExpHelper> {
 public:
  const Vd_building_trade_expConfig* GetShopExpConfig(int shopLevel) const;
  int GetMaxShopLevel() const;
  int GetShopLevel(int shopExp) const;  // -1 when it is too little for the first level
  std::string GetShopLevelIcon(int shopLevel) const;
  Color GetShopLevelOutlineColor(int shopLevel) const;  // for the number on the badge
  int GetSlotCountByLevel(int shopLevel) const;
  int GetShopLevelLowerExp(int shopLevel) const;
  int GetShopLevelUpperExp(int shopLevel) const;  // for the highest level the same as the lower limit
};
