#pragma once

#include <memory>
#include <string>

#include "config/data/buildings.h"
#include "items/goods/EntityData.h"
#include "items/goods/GemSpeedupProxy.h"
#include "net/StatusRequest.h"
#include "net/records/market.h"
#include "platform/scene/Object.h"

// What a shelf shows. The server knows only the first two states.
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

// The experience of a shop between two levels.
struct TradingSystemShopLevelProgress {
  int exp = 0, currLevel = 0, currLowerExp = 0, currUpperExp = 0, nextLevel = 0, nextLowerExp = 0,
      nextUpperExp = 0;
};

// One player's market shop: its shelves, level and adverts. The building and the window share this object. It
// changes at once when the player does something; later records from the server only add what other players
// did.
class TradingSystemShopInfo : public std::enable_shared_from_this<TradingSystemShopInfo> {
 public:
  using Slot = Vo::TransactionShopsSlot;
  using SlotPtr = std::shared_ptr<Slot>;

  // `buildingDefId`: the kind of market building; -1 is the usual one.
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
  // The experience gained in this level, and that which the level needs.
  Vec2 shopExpRange() const;
  int maxExpPerDay() const;
  void AddShopExp(int exp);  // adds nothing above the day's limit
  TradingSystemShopLevelProgress GetLevelProgress() const;

  int unlockSlotCountByGem() const { return m_ShopData ? m_ShopData->unlockNum : 0; }
  int unlockSlotCountByLevel() const;
  int unlockSlotCount() const { return unlockSlotCountByGem() + unlockSlotCountByLevel(); }
  int maxUnlockSlotCountByLevel() const;
  int maxUnlockSlotCountByGem() const;
  int maxSlotCount() const { return maxUnlockSlotCountByLevel() + maxUnlockSlotCountByGem(); }
  int gemCountToUnlockSlot() const;  // 0 when gems can't open any more

  // Shelves are counted from 1.
  SlotPtr GetSlotData(int slotNum) const;
  TradingSystemShopSlotUnlockType GetUnlockType(int slotNum) const;
  TradingSystemSlotState GetSlotState(int slotNum) const;
  int slotsCountOnShelve() const;
  int slotsCountCanBuy() const;
  int allMoneyCanGet() const;  // the money that can be taken now
  // When the first money can be taken; 0 when nothing is sold.
  int canGetMoneyTime() const { return m_CanGetMontyTime; }
  void RefreshCanGetMoneyTime();
  SlotPtr GetFirstSlotCanGet() const;

  // None when the shelf isn't free.
  SlotPtr OnShelveSlot(int slotNum, int itemDefId, int itemCount, int itemPrice);
  void OffShelveSlot(int slotNum);
  SlotPtr BuySlotItem(int slotNum);  // the player buys from another player's shop
  void OpenPlace();                  // one more, for gems

  // Sends what the player has done in their own shop. It is shown already, and `money` was paid or gained.
  // When the server refuses, the money is set right, and the shop is fetched again.
  void Send(StatusRequest& request, const EntityList& money, const ServiceFail2& failed = {});

  // How often the player has changed the shelves, places and adverts.
  int changeCount() const { return changeCount_; }
  int newsCount() const { return newsCount_; }  // how many records the server has sent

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
  void UpdateAd();  // ends an advert whose time is over, and begins the pause after it

  // Shows the owner and the shop's level in the widgets of `go`.
  void RefreshHeadUI(const Ref<Object>& go) const;

 private:
  void TakeIn(const std::shared_ptr<Vo::TransactionShops>& shopData);

  const Vd_buildingConfig* m_BuildingConfig = nullptr;
  const Vd_building_tradeConfig* m_BuildingTradingConfig = nullptr;
  std::shared_ptr<SpeedupConfigInfo> m_SpeedupInfo;
  std::shared_ptr<Vo::TransactionShops> m_ShopData;
  int m_CanGetMontyTime = 0;
  int changeCount_ = 0, newsCount_ = 0;
  bool isWrong_ = false;  // the server's next record replaces this one
};
using TradingSystemShopInfoPtr = std::shared_ptr<TradingSystemShopInfo>;
