#pragma once

#include <unordered_map>
#include <vector>

#include "core/Singleton.h"
#include "market/TradingSystemDayExp.h"
#include "market/TradingSystemShopInfo.h"
#include "net/Request.h"
#include "net/records/profile.h"

// Knows the market shops that were looked at since the town was entered, and asks the server for them.
class TradingSystemShopInfoHelper : public SingletonProvider<TradingSystemShopInfoHelper> {
 public:
  using ShopCallback = Delegate<void(const TradingSystemShopInfoPtr& shop)>;
  using ListCallback = Delegate<void(const std::vector<TradingSystemShopInfoPtr>& shops)>;

  // The market of the town that is entered next opens its window by itself.
  bool AutoOpenShop = false;

  void Init(const Vo::MapOf<Vo::ModuleProfileInfo>& profileInfoList);  // with each town
  TradingSystemDayExp& dayExp() { return m_DayExp; }
  int GetDefaultBuildingDefId() const;  // -1 without any market

  // At once for a shop that is known, unless it is to be asked for again.
  void GetShopInfo(int userId, const ShopCallback& callback, int buildingDefId = -1, bool forceUpdate = false,
                   const ServiceFail& failCallback = {});
  void UpdateShopInfo(const std::shared_ptr<Vo::TransactionShops>& shopData, int buildingDefId);
  // Others' shops, in the server's order. These are objects of their own.
  void GetMarketList(const ListCallback& callback, int buildingDefId = -1,
                     const ServiceFail& failCallback = {});

 private:
  TradingSystemShopInfoPtr Known(int userId) const;
  static std::shared_ptr<Vo::TransactionShops> EmptyShop();

  std::unordered_map<int, TradingSystemShopInfoPtr> m_DicShopInfo;
  TradingSystemDayExp m_DayExp;
};
