#pragma once

#include <string>
#include <vector>

#include "config/data/buildings.h"
#include "net/records/littleShop.h"
#include "stall/FlowerLittleShopSlotData.h"

// The data of the little stall: the goods on its counters, the time until new goods come, and how many more
// counters can be opened with gems and friends. Goods that the player has just bought stay sold, even if an
// older answer of the server comes later.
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
  int currentDiamondCountForUnlock() const;  // price of the next counter
  int friendUnlcokSlotCount() const { return m_ShopData ? m_ShopData->friendCount : 0; }
  int leftFriendUnlockSlotCount() const;
  int currentFriendCountForUnlock() const;
  int leftNeedFriendCountForUnlock() const;
  int totalUnlockSlotCount() const;

  int refreshCost() const { return m_ShopConfig ? m_ShopConfig->refreshCost : 0; }
  int shopBeginRefreshTime() const { return m_ShopData ? m_ShopData->lastTime : 0; }
  std::int64_t shopEndRefreshTime() const;
  int leftRefreshTime() const;  // seconds; below 1 when new goods must be loaded
  void ResetRefreshCd();

  // Whether the player has looked at the current goods.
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
