#pragma once

#include <memory>
#include <vector>

#include "config/data/items.h"
#include "items/goods/EntityData.h"
#include "net/records/market.h"

// One offer of the guild's shop. It can be bought only once.
class RandomShopItemInfo {
 public:
  void Init(int goodsId, bool soldOut);

  int goodsId() const { return m_GoodsConfig ? m_GoodsConfig->luckyGoodsId : -1; }
  int itemDefId() const { return m_BuyGoodsEntityData.itemDefId; }
  bool soldOut() const { return m_SoldOut; }
  int count() const { return m_GoodsConfig ? m_GoodsConfig->count : 0; }
  int requireLevel() const { return m_GoodsConfig ? m_GoodsConfig->level : 0; }
  std::shared_ptr<EntityData> buyGoodsEntityData() const;   // none after it was sold
  std::shared_ptr<EntityData> moneyCostEntityData() const;  // none for unknown goods
  void Buy() { m_SoldOut = true; }

 private:
  const Vd_item_coc_goodsConfig* m_GoodsConfig = nullptr;
  bool m_SoldOut = false;
  EntityData m_BuyGoodsEntityData;
};

// A shop whose goods the server chooses at random. New ones come after some hours, or at once for gems.
class RandomShopInfo {
 public:
  void Init(std::shared_ptr<Vo::RandomShop> randomShop);

  int userId() const { return m_RandomShop ? m_RandomShop->userId : -1; }
  int shopId() const { return m_RandomShop ? m_RandomShop->typeId : -1; }
  int shelfCount() const { return m_RandomShopConfig ? m_RandomShopConfig->shelfCount : 0; }
  int refreshIntervalValue() const { return m_RandomShopConfig ? m_RandomShopConfig->intervalValue : 0; }
  int nextRefreshTime() const { return m_RandomShop ? m_RandomShop->lastTime + refreshIntervalValue() : 0; }
  int leftRefreshTime() const;  // below 0 when it is over
  const std::shared_ptr<EntityData>& resetCost() const { return m_ResetCountEntityData; }
  const std::vector<std::shared_ptr<RandomShopItemInfo>>& listGoods() const { return m_ListItems; }

 private:
  std::shared_ptr<Vo::RandomShop> m_RandomShop;
  const Vd_item_lucky_shopConfig* m_RandomShopConfig = nullptr;
  std::vector<std::shared_ptr<RandomShopItemInfo>> m_ListItems;
  std::shared_ptr<EntityData> m_ResetCountEntityData;
};
