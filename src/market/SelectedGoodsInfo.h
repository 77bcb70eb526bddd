#pragma once

#include <algorithm>

#include "items/ItemInfo.h"
#include "platform/base/Delegate.h"

// Things that the player wants to sell, and how many of them and for how much he may.
class SelectedGoodsInfo {
 public:
  // The price is for all of them together.
  using ConfirmAction = Delegate<void(int itemDefId, int itemCount, int itemPrice)>;

  ItemInfoPtr itemInfo;            // none: nothing is chosen
  int priceDefId = 0;              // what is paid with
  int minPrice = 0, maxPrice = 0;  // for a piece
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

  int m_minCount = 0, m_maxCount = 0;  // as the table allows, whatever is owned
};
