/*
 * Turns the server's record of the partner and a table row into slots, hiring offers and a state.
 * InitData has to run whenever a new record arrives, because it rebuilds the slots and, through
 * __InitPartner, the row and the offers. The state isn't stored: currentState and the can...
 * methods compare the record's times with the server's clock on each call. ResetExpiredTime and
 * ResetCDTime write to the shared record, so these answers change at once.
 */
#include "stall/FlowerLittleShopPartnerData.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/items.h"
#include "config/data/npcs.h"
#include "core/grid/CommonItemID.h"
#include "core/time/ServerTime.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureAnswers.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "platform/base/Text.h"
#include "platform/device/Preferences.h"

// A null record is allowed and leaves no slots, which is how the proxy clears the partner.
void FlowerLittleShopPartnerData::InitData(const std::shared_ptr<Vo::PartnerShop>& partnerData)
{
  m_PartnerData = partnerData;
  m_ListSlotData.clear();
  if (m_PartnerData) {
    for (const auto& entry : m_PartnerData->partnerItemList) {
      // The size before adding is the new slot's place: 0 for the first, 1 for the second.
      const int index = static_cast<int>(m_ListSlotData.size());
      m_ListSlotData.emplace_back().Init(entry.second, index);
    }
  }
  isEntering = isExiting = isWaitPartner = false;
  __InitPartner();
}

void FlowerLittleShopPartnerData::__InitPartner()
{
  const std::string id = m_PartnerData ? std::to_string(m_PartnerData->partnerId) : "";
  // Without a record the id is empty and any row matches, so offers and texts exist before the
  // server has named a partner.
  m_PartnerConfig = ConfigManager::Find<Vd_building_stall_partnerConfig>(
      [&](const auto& row) { return id.empty() || row.partnerId == id; });
  m_PartnerId = -1;
  m_ListBuy.clear();
  if (!m_PartnerConfig) return;
  m_PartnerId = Text::ToNumber<int>(m_PartnerConfig->partnerId).value_or(-1);
  const auto& discounts = m_PartnerConfig->discounts;
  const std::string gems = EntityBehaviourUtil::GenerateEntityId(
      EntityBehaviourType::Consume, EntityBehaviourModuleType::Diamond, CommonItemID::Gem);
  for (size_t i = 0; i < m_PartnerConfig->prices.size(); i++) {
    const auto& price = m_PartnerConfig->prices[i];
    const auto time = Text::ToNumber<int>(price.days);
    // The discount belongs to the price's place in the table, not in m_ListBuy. If the second of
    // three prices has an unreadable time and is skipped, the third still takes discounts[2].
    // Prices beyond the end of the discounts get 0.
    if (time) m_ListBuy.push_back({*time, gems, price.cost, i < discounts.size() ? discounts[i] : 0});
  }
  for (const auto& price : m_PartnerConfig->couponCosts) {
    const auto time = Text::ToNumber<int>(price.days);
    if (time) m_ListBuy.push_back({*time, m_PartnerConfig->couponId, price.cost, 0});
  }
}

FlowerLittleShopPartnerData::PartnerState FlowerLittleShopPartnerData::currentState() const
{
  // The rest time is checked first and wins over a hire that still runs. With partnerCd 1200,
  // expireTime 1500 and the time 1000, the state is CD, although canUse() is true.
  if (!m_PartnerData || partnerCd() > ServerTime::Now()) return PartnerState::CD;
  if (!canUse()) return PartnerState::Inactive;
  return isFreeMode() ? PartnerState::Trial : PartnerState::Active;
}

bool FlowerLittleShopPartnerData::canAccept() const
{
  return std::any_of(m_ListSlotData.begin(), m_ListSlotData.end(),
                     [](const auto& slot) { return !slot.isSold(); });
}

bool FlowerLittleShopPartnerData::canUse() const
{
  // The hire ends at the very second of expiredTime(). Without a record that time is 0, so he
  // can't be used.
  return ServerTime::Now() < expiredTime();
}

bool FlowerLittleShopPartnerData::canSearchItem() const
{
  // He can't be sent out again while something he brought is still unsold.
  return canUse() && ServerTime::Now() >= partnerCd() && !canAccept();
}

std::string FlowerLittleShopPartnerData::GetDialogueByState(PartnerState state) const
{
  // The state's number is the place of its text, so reordering the enum would mix up the
  // dialogues.
  const auto place = static_cast<size_t>(state);
  if (!m_PartnerConfig || place >= m_PartnerConfig->dialogues.size()) return "";
  return TextOf(m_PartnerConfig->dialogues[place]);
}

std::string FlowerLittleShopPartnerData::GetCurrentDialogue() const
{
  // Goods that wait go before any other text. currentState() never gives Accept itself.
  return GetDialogueByState(canAccept() ? PartnerState::Accept : currentState());
}

std::string FlowerLittleShopPartnerData::npcName() const
{
  if (npcConfigData) return npcConfigData->npcName;
  const auto* row = ConfigManager::Find(&Vd_game_npcConfig::npcId, m_PartnerId);
  return row ? row->name : "";
}

std::vector<ItemInfoPtr> FlowerLittleShopPartnerData::GetValidItems() const
{
  const int level = UserDataManager::Instance()->UserLevel();
  std::vector<ItemInfoPtr> items;
  for (const auto& row : ConfigManager::FindTable<Vd_item_tradeConfig>()) {
    // A thing has to pass three tests: it is collected, it has a definition, and the player's
    // level reaches its unlock level.
    if (!FeatureAnswers::IsCollected(row.itemDefId)) continue;
    const auto item = ItemProxy::Instance()->GetItemInfo(row.itemDefId);
    if (item && item->itemDef && level >= item->itemDef->unlockLv) items.push_back(item);
  }
  return items;
}

void FlowerLittleShopPartnerData::ResetExpiredTime(int duration, int isFreeMode)
{
  if (!m_PartnerData) return;
  m_PartnerData->isFreeMode = isFreeMode;
  // Counts from now and replaces the old end, so time left from an earlier hire isn't added.
  m_PartnerData->expireTime = ServerTime::Now() + duration;
}

void FlowerLittleShopPartnerData::ResetCDTime()
{
  if (m_PartnerData && m_PartnerConfig)
    m_PartnerData->partnerCd = ServerTime::Now() + m_PartnerConfig->partnerCd;
}

std::string FlowerLittleShopPartnerData::__keyForCurrentSale() const
{
  // The end of the rest is part of the key. A new rest time therefore gives a new key, for which
  // no click is stored yet.
  return ms_KeyForCurrentSale + std::to_string(AppData::USER_ID) + std::to_string(partnerCd());
}

bool FlowerLittleShopPartnerData::hasClickedForCurrentSale() const
{
  return Preferences::Has(__keyForCurrentSale());
}

void FlowerLittleShopPartnerData::ClickForCurrentSale()
{
  Preferences::SetInt(__keyForCurrentSale(), 1);
}
