#pragma once

#include <optional>
#include <vector>

#include "core/ServerTime.h"
#include "market/TradingSystemShopInfo.h"

// The list of shops that the server has told last. It counts for some minutes, an empty one for less.
class MarketCacheData {
 public:
  using Shops = std::vector<TradingSystemShopInfoPtr>;

  void Init() { *this = {}; }
  void SetmarketData(Shops shops)
  {
    m_CacheExpiredTime = ServerTime::Now() + (shops.empty() ? m_CacheSpeedupDuration : m_CacheDuration);
    m_MarketData = std::move(shops);
  }
  // None when there was no list yet, or its time is over.
  const Shops* marketData() const { return m_MarketData && !isExpired() ? &*m_MarketData : nullptr; }
  bool isExpired() const { return m_CacheExpiredTime < ServerTime::Now(); }

 private:
  int m_CacheExpiredTime = 0;
  int m_CacheDuration = 300, m_CacheSpeedupDuration = 30;
  std::optional<Shops> m_MarketData;
};
