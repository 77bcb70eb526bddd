#include "guild/hall/RandomShopInfo.h"

#include "config/ConfigManager.h"
#include "core/time/ServerTime.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "platform/base/Text.h"

void RandomShopItemInfo::Init(int goodsId, bool soldOut)
{
  config_ = ConfigManager::Find(&Vd_item_coc_goodsConfig::luckyGoodsId, goodsId);
  isSold_ = soldOut;
  goods_ = config_ ? EntityData(config_->itemId, config_->count) : EntityData();
}

std::shared_ptr<EntityData> RandomShopItemInfo::buyGoodsEntityData() const
{
  return config_ && !isSold_ ? std::make_shared<EntityData>(goods_) : nullptr;
}

std::shared_ptr<EntityData> RandomShopItemInfo::moneyCostEntityData() const
{
  return config_ ? std::make_shared<EntityData>(config_->moneyType, config_->cost) : nullptr;
}

void RandomShopInfo::Init(std::shared_ptr<Vo::RandomShop> randomShop)
{
  record_ = std::move(randomShop);
  config_ = ConfigManager::Find(&Vd_item_lucky_shopConfig::luckyShopId, shopId());
  cost_ = config_ ? std::make_shared<EntityData>(EntityBehaviourUtil::GenerateDiamondEntity(
                        config_->cost, EntityBehaviourType::Consume))
                  : nullptr;
  goods_.clear();
  if (!record_) return;
  constexpr int sold = 1;
  for (const auto& [key, state] : record_->itemIdList) {
    const auto goodsId = Text::ToNumber<int>(key);
    if (!goodsId) continue;
    goods_.push_back(std::make_shared<RandomShopItemInfo>());
    goods_.back()->Init(*goodsId, state == sold);
  }
}

int RandomShopInfo::leftRefreshTime() const
{
  return nextRefreshTime() - ServerTime::Now();
}
