/*
 * Works out the price once, in Init, but reads and writes the sold state in the shared record
 * itself.
 */
#include "stall/FlowerLittleShopPartnerSlotData.h"

void FlowerLittleShopPartnerSlotData::Init(std::shared_ptr<Vo::PartnerItemList> slotData, int index)
{
  m_Index = index;
  m_PartnerData = std::move(slotData);
  m_CostEntityData = std::nullopt;
  if (m_PartnerData)
    m_CostEntityData = EntityData(std::to_string(m_PartnerData->priceId), m_PartnerData->priceCount);
}

bool FlowerLittleShopPartnerSlotData::isSold() const
{
  // A slot without a record counts as sold, so it can't make canAccept() true.
  return !m_PartnerData || m_PartnerData->status == static_cast<int>(SlotStatus::Sold);
}

void FlowerLittleShopPartnerSlotData::SoldOut()
{
  if (m_PartnerData) m_PartnerData->status = static_cast<int>(SlotStatus::Sold);
}
