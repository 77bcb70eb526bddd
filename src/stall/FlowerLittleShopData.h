#pragma once

#include <string>
#include <vector>

#include "config/data/buildings.h"
#include "net/records/littleShop.h"
#include "stall/FlowerLittleShopSlotData.h"

// The little stall as the player sees it: what its counters offer until the next goods come, and how many
// more counters gems and friends open. It keeps what the player has just bought, whatever an answer says that
// was under way meanwhile.
class FlowerLittleShopData {
 public:
  static inline const std::string ms_KeyForCurrentSale = "flowerlittleshopdata:keyforcurrentsale";

  void InitShopConfig(int buildingDefId);
  void InitShopData(const std::shared_ptr<Vo::FlowerShop>& shopData);
  void Clear();

  const Vd_building_stallConfig* config() const { return m_ShopConfig; }
  const std::shared_ptr<Vo::FlowerShop>& shopData() const { return m_ShopData; }
  std::vector<FlowerLittleShopSlotData>& goodsList() { return m_ListSlotData; }

  int defaultSlotCount() const { return m_ShopConfig ? m_ShopConfig->counterBase : 0; }
  int diamondUnlockSlotCount() const { return m_ShopData ? m_ShopData->costCount : 0; }
  int leftDiamondUnlockSlotCount() const;
  int currentDiamondCountForUnlock() const;  // what the next counter costs
  int friendUnlcokSlotCount() const { return m_ShopData ? m_ShopData->friendCount : 0; }
  int leftFriendUnlockSlotCount() const;
  int currentFriendCountForUnlock() const;
  int leftNeedFriendCountForUnlock() const;
  int totalUnlockSlotCount() const;

  int refreshCost() const { return m_ShopConfig ? m_ShopConfig->refreshCost : 0; }
  int shopBeginRefreshTime() const { return m_ShopData ? m_ShopData->lastTime : 0; }
  std::int64_t shopEndRefreshTime() const;
  int leftRefreshTime() const;  // below 1 once new goods are due
  void ResetRefreshCd();

  // Whether the player has looked at the present goods.
  bool hasClickedForCurrentSale() const;
  void ClickForCurrentSale();

 private:
  std::string __keyForCurrentSale() const;
  void MergeGoods(const Vo::FlowerShop& shop);

  const Vd_building_stallConfig* m_ShopConfig = nullptr;
  std::shared_ptr<Vo::FlowerShop> m_ShopData;
  std::vector<FlowerLittleShopSlotData> m_ListSlotData;
};
using FlowerLittleShopDataPtr = std::shared_ptr<FlowerLittleShopData>;
