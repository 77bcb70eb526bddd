#pragma once

#include <optional>
#include <vector>

#include "core/time/ServerTime.h"
#include "market/TradingSystemShopInfo.h"

// Keeps the last list of shops from the server for some minutes, and an empty list for a shorter time.
class MarketCacheData {
 public:
  using Shops = std::vector<TradingSystemShopInfoPtr>;

  void Init() { *this = {}; }
  void SetmarketData(Shops shops)
  {
    m_CacheExpiredTime = ServerTime::Now() + (shops.empty() ? m_CacheSpeedupDuration : m_CacheDuration);
    m_MarketData = std::move(shops);
  }
  // None when there is no list, or when it is too old.
  const Shops* marketData() const { return m_MarketData && !isExpired() ? &*m_MarketData : nullptr; }
  bool isExpired() const { return m_CacheExpiredTime < ServerTime::Now(); }

 private:
  int m_CacheExpiredTime = 0;
  int m_CacheDuration = 300, m_CacheSpeedupDuration = 30;
  std::optional<Shops> m_MarketData;
};
