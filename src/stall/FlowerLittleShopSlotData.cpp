/*
 * Combines a counter's server record with an optional row of the lucky goods table. Init makes
 * this choice once, and the getters then prefer the lucky values and fall back to the record. The
 * sold state stays in the shared record, so SoldOut() changes it for everyone who holds that
 * record.
 */
#include "stall/FlowerLittleShopSlotData.h"

#include "config/ConfigManager.h"

void FlowerLittleShopSlotData::Init(std::shared_ptr<Vo::FlowerItemList> slotData, int index)
{
  constexpr int lucky = 1;
  m_Index = index;
  m_SlotData = std::move(slotData);
  // Init may run again on the same slot, and a lucky row from the old goods must not survive.
  m_LuckyGoodsConfig = nullptr;
  m_LuckyEntityData = m_CostEntityData = std::nullopt;
  if (!m_SlotData) return;
  // The record's own price is set first. It stays for plain goods and for lucky goods whose row
  // isn't found; otherwise the row's price replaces it below.
  m_CostEntityData = EntityData(std::to_string(m_SlotData->priceId), m_SlotData->priceCount);
  if (m_SlotData->type != lucky) return;
  m_LuckyGoodsConfig = ConfigManager::Find(&Vd_item_lucky_goodsConfig::luckyGoodsId, m_SlotData->id);
  if (!m_LuckyGoodsConfig) return;
  m_LuckyEntityData = EntityData(m_LuckyGoodsConfig->itemId, m_LuckyGoodsConfig->count);
  m_CostEntityData = EntityData(m_LuckyGoodsConfig->moneyType, m_LuckyGoodsConfig->cost);
}

void FlowerLittleShopSlotData::SoldOut()
{
  if (m_SlotData) m_SlotData->status = static_cast<int>(SlotStatus::Sold);
}

FlowerLittleShopSlotData::SlotStatus FlowerLittleShopSlotData::status() const
{
  if (!m_SlotData) return SlotStatus::None;
  // Every number other than Sold counts as NoSold. A missing record gives None, which isSold()
  // treats as sold.
  return m_SlotData->status == static_cast<int>(SlotStatus::Sold) ? SlotStatus::Sold : SlotStatus::NoSold;
}

std::optional<EntityData> FlowerLittleShopSlotData::item() const
{
  // Without a record there is no lucky entity either, so this also returns the empty value.
  if (m_LuckyEntityData || !m_SlotData) return m_LuckyEntityData;
  return EntityData(EntityBehaviourType::Gain, m_SlotData->id, m_SlotData->count);
}

int FlowerLittleShopSlotData::itemDefId() const
{
  if (!m_SlotData) return -1;
  return m_LuckyEntityData ? m_LuckyEntityData->itemDefId : m_SlotData->id;
}

int FlowerLittleShopSlotData::itemCount() const
{
  if (!m_SlotData) return 0;
  return m_LuckyEntityData ? m_LuckyEntityData->count : m_SlotData->count;
}

double FlowerLittleShopSlotData::discount() const
{
  return m_LuckyGoodsConfig ? m_LuckyGoodsConfig->discount : 0;
}
