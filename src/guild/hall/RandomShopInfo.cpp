#include "guild/hall/RandomShopInfo.h"

#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "platform/base/Text.h"

void RandomShopItemInfo::Init(int goodsId, bool soldOut)
{
  config = ConfigManager::Find(&Vd_item_coc_goodsConfig::luckyGoodsId, goodsId);
  isSold = soldOut;
  goods = config ? EntityData(config->itemId, config->count) : EntityData();
}

std::shared_ptr<EntityData> RandomShopItemInfo::buyGoodsEntityData() const
{
  return config && !isSold ? std::make_shared<EntityData>(goods) : nullptr;
}

std::shared_ptr<EntityData> RandomShopItemInfo::moneyCostEntityData() const
{
  return config ? std::make_shared<EntityData>(config->moneyType, config->cost) : nullptr;
}

void RandomShopInfo::Init(std::shared_ptr<Vo::RandomShop> randomShop)
{
  record = std::move(randomShop);
  config = ConfigManager::Find(&Vd_item_lucky_shopConfig::luckyShopId, shopId());
  cost = config ? std::make_shared<EntityData>(
                      EntityBehaviourUtil::GenerateDiamondEntity(config->cost, EntityBehaviourType::Consume))
                : nullptr;
  goods.clear();
  if (!record) return;
  constexpr int sold = 1;
  for (const auto& [key, state] : record->itemIdList) {
    const auto goodsId = Text::ToNumber<int>(key);
    if (!goodsId) continue;
    goods.push_back(std::make_shared<RandomShopItemInfo>());
    goods.back()->Init(*goodsId, state == sold);
  }
}

int RandomShopInfo::leftRefreshTime() const
{
  return nextRefreshTime() - ServerTime::Now();
}
