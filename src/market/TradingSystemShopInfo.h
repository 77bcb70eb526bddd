#pragma once

#include <memory>
#include <string>

#include "config/data/buildings.h"
#include "items/GemSpeedupProxy.h"
#include "net/records/market.h"
#include "platform/scene/Object.h"

// What a place on the shelves shows. The first two are also the server's states.
enum class TradingSystemSlotState {
  OnSaleNoSold,
  SoldNoGet,
  Clearing,
  Empty,
  LevelUnlock,
  GemUnlock,
  CollectionUnlock
};

enum class TradingSystemShopSlotUnlockType { None, Level, Gem, Collection };

// How far a shop has come on the way to its next level.
struct TradingSystemShopLevelProgress {
  int exp = 0, currLevel = 0, currLowerExp = 0, currUpperExp = 0, nextLevel = 0, nextLowerExp = 0,
      nextUpperExp = 0;
};

// Somebody's market shop: shelves with things for sale, its level and its adverts. The building, the window
// and its parts share one object. It changes as soon as the player acts; the server's record then only brings
// what others did.
class TradingSystemShopInfo {
 public:
  using Slot = Vo::TransactionShopsSlot;
  using SlotPtr = std::shared_ptr<Slot>;

  // The market building of this id; -1 stands for the usual one.
  void Init(const std::shared_ptr<Vo::TransactionShops>& shopData, int buildingDefId);

  const Vd_buildingConfig* buildingConfig() const { return m_BuildingConfig; }
  const Vd_building_tradeConfig* buildingTradeConfig() const { return m_BuildingTradingConfig; }
  const std::shared_ptr<SpeedupConfigInfo>& speedupInfo() const { return m_SpeedupInfo; }
  const std::shared_ptr<Vo::TransactionShops>& shopData() const { return m_ShopData; }
  int SpeedupCost(int seconds) const;  // in gems

  int userId() const { return m_ShopData ? m_ShopData->userId : -1; }
  int userLevel() const { return m_ShopData ? m_ShopData->userLevel : 0; }
  std::string townName() const;
  int headId() const { return m_ShopData ? m_ShopData->userHead : 1; }
  bool IsMyShop() const;

  int shopLevel() const { return m_ShopData ? m_ShopData->shopLevel : 0; }
  int shopExp() const { return m_ShopData ? m_ShopData->shopExp : 0; }
  std::pair<int, int> shopExpRange() const;  // what it has, and needs, of its level
  int maxExpPerDay() const;
  void AddShopExp(int exp);  // nothing once the day's limit is reached
  TradingSystemShopLevelProgress GetLevelProgress() const;

  int unlockSlotCountByGem() const { return m_ShopData ? m_ShopData->unlockNum : 0; }
  int unlockSlotCountByLevel() const;
  int unlockSlotCount() const { return unlockSlotCountByGem() + unlockSlotCountByLevel(); }
  int maxUnlockSlotCountByLevel() const;
  int maxUnlockSlotCountByGem() const;
  int maxSlotCount() const { return maxUnlockSlotCountByLevel() + maxUnlockSlotCountByGem(); }
  int gemCountToUnlockSlot() const;  // 0 when there is none left

  // Places count from 1.
  SlotPtr GetSlotData(int slotNum) const;
  TradingSystemShopSlotUnlockType GetUnlockType(int slotNum) const;
  TradingSystemSlotState GetSlotState(int slotNum) const;
  int slotsCountOnShelve() const;
  int slotsCountCanBuy() const;
  int allMoneyCanGet() const;                                // what is counted already
  int canGetMoneyTime() const { return m_CanGetMontyTime; }  // when the first is counted; 0 without a sale
  void RefreshCanGetMoneyTime();
  SlotPtr GetFirstSlotCanGet() const;

  SlotPtr OnShelveSlot(int slotNum, int itemDefId, int itemCount, int itemPrice);  // none where things stand
  void OffShelveSlot(int slotNum);
  SlotPtr BuySlotItem(int slotNum);                  // by the player, from somebody else
  int changeCount() const { return m_ChangeCount; }  // of what stands on the shelves, by the player
  int newsCount() const { return m_NewsCount; }      // of records that have come from the server

  bool isInAdTime() const;
  int adBeginTime() const { return m_ShopData ? m_ShopData->beginAd : 0; }
  int adEndTime() const;
  int leftAdTime() const;
  float leftAdTimePercent() const;
  int adCDBeginTime() const;
  int adCDEndTime() const { return m_ShopData ? m_ShopData->nextCD : 0; }
  int leftAdCdTime() const;
  float leftAdCdTimePercent() const;
  void PutAd();
  void CloseAd();
  void BeginAdCd();
  void EndAdCd();
  void UpdateAd();  // ends an advert that ran out while nobody looked, and begins the pause after it

  // Fills a cell with the owner, "lb_shop_level" and "sprite_shop_level_bg".
  void RefreshHeadUI(const Ref<Object>& go) const;

 private:
  void TakeIn(const std::shared_ptr<Vo::TransactionShops>& shopData);

  const Vd_buildingConfig* m_BuildingConfig = nullptr;
  const Vd_building_tradeConfig* m_BuildingTradingConfig = nullptr;
  std::shared_ptr<SpeedupConfigInfo> m_SpeedupInfo;
  std::shared_ptr<Vo::TransactionShops> m_ShopData;
  int m_CanGetMontyTime = 0;
  int m_ChangeCount = 0, m_NewsCount = 0;
};
using TradingSystemShopInfoPtr = std::shared_ptr<TradingSystemShopInfo>;
