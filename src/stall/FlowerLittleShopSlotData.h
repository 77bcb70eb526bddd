#pragma once

#include <optional>

#include "config/data/items.h"
#include "items/goods/EntityData.h"
#include "net/records/littleShop.h"
#include "platform/base/Enum.h"

// One counter of the little stall: the goods on it and their price.
class FlowerLittleShopSlotData {
 public:
  MEMBER_ENUM(SlotStatus, None = -1, NoSold = 0, Sold = 1)

  void Init(std::shared_ptr<Vo::FlowerItemList> slotData, int index);
  void SoldOut();  // also changes the stall's record

  int index() const { return m_Index; }
  SlotStatus status() const;
  bool isSold() const { return status() != SlotStatus::NoSold; }
  std::optional<EntityData> item() const;
  int itemDefId() const;
  int itemCount() const;
  const std::optional<EntityData>& cost() const { return m_CostEntityData; }
  int costId() const { return m_CostEntityData ? m_CostEntityData->itemDefId : 0; }
  int costCount() const { return m_CostEntityData ? m_CostEntityData->count : 0; }
  double discount() const;  // 0.2 means 20 % off

 private:
  int m_Index = 0;
  std::shared_ptr<Vo::FlowerItemList> m_SlotData;
  // Only for goods from the table of lucky goods.
  const Vd_item_lucky_goodsConfig* m_LuckyGoodsConfig = nullptr;
  std::optional<EntityData> m_LuckyEntityData, m_CostEntityData;
};
