#include "shop/FlowerStandProxy.h"

#include "core/news/SessionParts.h"
#include "items/goods/ItemProxy.h"
#include "net/GameInitAck.h"

REGISTER SessionParts::Holder(HolderPlace::FlowerStand, [] { return FlowerStandProxy::Automatic(); });

void FlowerStandProxy::Init(const GameInitAck& ack)
{
  for (const auto& [key, goods] : ack.goodsList) {
    if (goods) floweGoodsList.push_back(goods);
  }
  // The server lists wrappings and gifts apart, but they are owned like other items.
  const auto add = [this](const auto& owned) {
    for (const auto& [key, record] : owned) {
      if (record) ItemProxy::Same(mode)->AddItem(record->itemId, record->count);
    }
  };
  add(ack.wrapperList);
  add(ack.giftList);
}

GoodsInfoPtr FlowerStandProxy::CreateFlowerGoodsInfo(const Vo::Goods& goods)
{
  const auto info = std::make_shared<GoodsInfo>();
  info->userId = goods.userId;
  info->decorId = goods.decorId;
  info->itemDefId = goods.itemDefId;
  info->count = goods.count;
  info->harvestTime = goods.harvestTime;
  info->isSell = goods.isSell;
  info->packageDefId = goods.wrapperId;
  for (const auto& [key, gift] : goods.gifts) info->giftDefId.push_back(gift);
  info->rewards = goods.rewards;
  return info;
}

std::map<int, GoodsInfoPtr> FlowerStandProxy::flowerGoodsInfoList() const
{
  std::map<int, GoodsInfoPtr> all;
  for (const auto& goods : floweGoodsList)
    all.emplace(static_cast<int>(all.size()), CreateFlowerGoodsInfo(*goods));
  return all;
}

GoodsInfoPtr FlowerStandProxy::GetFlowerGoodsInfoByDecroId(int decorID) const
{
  for (const auto& goods : floweGoodsList) {
    if (goods->decorId == decorID) return CreateFlowerGoodsInfo(*goods);
  }
  return {};
}

Vo::Goods& FlowerStandProxy::GoodsOn(int decorID)
{
  for (const auto& goods : floweGoodsList) {
    if (goods->decorId == decorID) return *goods;
  }
  floweGoodsList.push_back(std::make_shared<Vo::Goods>());
  floweGoodsList.back()->decorId = decorID;
  return *floweGoodsList.back();
}

void FlowerStandProxy::Clear(int decorID)
{
  std::erase_if(floweGoodsList, [=](const auto& goods) { return goods->decorId == decorID; });
}
