#pragma once

#include <unordered_map>
#include <vector>

#include "core/basics/Singleton.h"
#include "core/time/TownStay.h"
#include "market/TradingSystemDayExp.h"
#include "market/TradingSystemShopInfo.h"
#include "net/Request.h"
#include "net/records/profile.h"

// Keeps the market shops that were shown since the player entered the town, and gets them from the server.
class TradingSystemShopInfoHelper : public SingletonProvider<TradingSystemShopInfoHelper> {
 public:
  using ShopCallback = Delegate<void(const TradingSystemShopInfoPtr& shop)>;
  using ListCallback = Delegate<void(const std::vector<TradingSystemShopInfoPtr>& shops)>;

  // If set, the market window opens by itself in the next town.
  bool AutoOpenShop = false;
  Ref<TownStay> chosenIn;  // the stay in the town where the player has chosen that one

  void Init(const Vo::MapOf<Vo::ModuleProfileInfo>& profileInfoList);  // called for each town that is entered
  TradingSystemDayExp& dayExp() { return m_DayExp; }
  int GetDefaultBuildingDefId() const;  // -1 when there is no market building

  // Calls back at once when the shop is known, unless `forceUpdate` is set.
  void GetShopInfo(int userId, const ShopCallback& callback, int buildingDefId = -1, bool forceUpdate = false,
                   const ServiceFail2& failCallback = {});
  void UpdateShopInfo(const std::shared_ptr<Vo::TransactionShops>& shopData, int buildingDefId);
  void UpdateShopInfo(const TradingSystemShopInfoPtr& shopInfo);  // only for scripts
  // The shops of other players, in the server's order. They aren't the objects that `GetShopInfo` gives.
  void GetMarketList(const ListCallback& callback, int buildingDefId = -1,
                     const ServiceFail& failCallback = {});

 private:
  TradingSystemShopInfoPtr Known(int userId) const;
  static std::shared_ptr<Vo::TransactionShops> EmptyShop();

  std::unordered_map<int, TradingSystemShopInfoPtr> m_DicShopInfo;
  TradingSystemDayExp m_DayExp;
};
