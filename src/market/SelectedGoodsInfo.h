#pragma once

#include <algorithm>

#include "items/goods/ItemInfo.h"
#include "platform/base/Delegate.h"

// The things that the player wants to sell, with the limits for their number and price.
class SelectedGoodsInfo {
 public:
  // `itemPrice` is for all things together.
  using ConfirmAction = Delegate<void(int itemDefId, int itemCount, int itemPrice)>;

  ItemInfoPtr itemInfo;            // none when nothing is chosen
  int priceDefId = 0;              // coins or gems
  int minPrice = 0, maxPrice = 0;  // for one piece
  ConfirmAction confirmCallback;

  int itemDefId() const { return itemInfo ? itemInfo->itemDefId : -1; }
  int itemCount() const { return itemInfo ? itemInfo->itemCount() : 0; }

  void SetminCount(int count) { m_minCount = count; }
  void SetmaxCount(int count) { m_maxCount = count; }
  int minCount() const { return std::min(m_minCount, itemCount()); }
  int maxCount() const { return std::min(m_maxCount, itemCount()); }
  int ClampCount(int count) const { return std::clamp(count, minCount(), std::max(minCount(), maxCount())); }
  int averageCount() const { return ClampCount((minCount() + maxCount()) / 2); }
  int defalutCount() const { return std::min(itemCount() / 2, maxCount()); }
  bool IsInCountRange(int count, bool includesMin, bool includesMax) const
  {
    return IsInRange(count, minCount(), maxCount(), includesMin, includesMax);
  }

  int ClampPrice(int price) const { return std::clamp(price, minPrice, maxPrice); }
  int averagePrice() const { return ClampPrice((minPrice + maxPrice) / 2); }
  int maxTotalPrice() const { return maxPrice * maxCount(); }
  int ClampTotalPrice(int price, int count) const
  {
    return std::clamp(price, count * minPrice, count * maxPrice);
  }
  bool IsInPriceRange(int price, bool includesMin, bool includesMax) const
  {
    return IsInRange(price, minPrice, maxPrice, includesMin, includesMax);
  }

 private:
  static bool IsInRange(int value, int min, int max, bool includesMin, bool includesMax)
  {
    if (value < min || value > max || (value == min && !includesMin)) return false;
    return value != max || includesMax;
  }

  int m_minCount = 0, m_maxCount = 0;  // limits from the table; the player may own less
};
