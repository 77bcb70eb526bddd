/*
 * Joins the server's record of a random shop with the config tables to give its offers, prices and
 * remaining time. Init has to run first; where a record or config row is missing, the getters give
 * values such as -1, 0 or none.
 */
#include "guild/hall/RandomShopInfo.h"

#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "platform/base/Text.h"

void RandomShopItemInfo::Init(int goodsId, bool soldOut)
{
  m_GoodsConfig = ConfigManager::Find(&Vd_item_coc_goodsConfig::luckyGoodsId, goodsId);
  m_SoldOut = soldOut;
  m_BuyGoodsEntityData =
      m_GoodsConfig ? EntityData(m_GoodsConfig->itemId, m_GoodsConfig->count) : EntityData();
}

std::shared_ptr<EntityData> RandomShopItemInfo::buyGoodsEntityData() const
{
  return m_GoodsConfig && !m_SoldOut ? std::make_shared<EntityData>(m_BuyGoodsEntityData) : nullptr;
}

std::shared_ptr<EntityData> RandomShopItemInfo::moneyCostEntityData() const
{
  return m_GoodsConfig ? std::make_shared<EntityData>(m_GoodsConfig->moneyType, m_GoodsConfig->cost)
                       : nullptr;
}

void RandomShopInfo::Init(std::shared_ptr<Vo::RandomShop> randomShop)
{
  m_RandomShop = std::move(randomShop);
  // shopId() reads the record, so this must follow its assignment.
  m_RandomShopConfig = ConfigManager::Find(&Vd_item_lucky_shopConfig::luckyShopId, shopId());
  m_ResetCountEntityData = m_RandomShopConfig
                               ? std::make_shared<EntityData>(EntityBehaviourUtil::GenerateDiamondEntity(
                                     m_RandomShopConfig->cost, EntityBehaviourType::Consume))
                               : nullptr;
  m_ListItems.clear();
  if (!m_RandomShop) return;
  constexpr int sold = 1;
  for (const auto& [key, state] : m_RandomShop->itemIdList) {
    const auto goodsId = Text::ToNumber<int>(key);
    // A key that isn't a number is skipped. The key "17" with state 1 becomes goods 17, already
    // sold.
    if (!goodsId) continue;
    m_ListItems.push_back(std::make_shared<RandomShopItemInfo>());
    m_ListItems.back()->Init(*goodsId, state == sold);
  }
}

int RandomShopInfo::leftRefreshTime() const
{
  // With the last refresh at 1000, an interval of 300 and the time at 1240, 60 are left.
  return nextRefreshTime() - ServerTime::Now();
}
