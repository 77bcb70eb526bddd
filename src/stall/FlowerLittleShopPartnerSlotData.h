/*
 * Wraps one shared server record and gives fixed default values when there is none.
 */
#pragma once

#include <optional>

#include "items/goods/EntityData.h"
#include "net/records/littleShop.h"
#include "platform/base/Enum.h"

// One thing that the partner of the little stall has brought, and its price.
class FlowerLittleShopPartnerSlotData {
 public:
  // These numbers are compared with the record's status, so they must match the server's.
  MEMBER_ENUM(SlotStatus, NoSold = 0, Sold = 1)

  void Init(std::shared_ptr<Vo::PartnerItemList> slotData, int index);
  void SoldOut();  // also changes the partner's record

  int index() const { return m_Index; }
  bool isSold() const;
  // -1 stands for no thing, while a missing price gives the id 0 in costId().
  int itemDefId() const { return m_PartnerData ? m_PartnerData->itemId : -1; }
  int itemCount() const { return m_PartnerData ? m_PartnerData->count : 0; }
  EntityData item() const { return {EntityBehaviourType::Gain, itemDefId(), itemCount()}; }
  const std::optional<EntityData>& cost() const { return m_CostEntityData; }
  int costId() const { return m_CostEntityData ? m_CostEntityData->itemDefId : 0; }
  int costCount() const { return m_CostEntityData ? m_CostEntityData->count : 0; }

 private:
  int m_Index = 0;
  // Shared with the partner's record, which therefore sees SoldOut() too.
  std::shared_ptr<Vo::PartnerItemList> m_PartnerData;
  // Empty when Init got no record.
  std::optional<EntityData> m_CostEntityData;
};
