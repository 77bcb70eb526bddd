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

  int goodsId() const { return config ? config->luckyGoodsId : -1; }
  int itemDefId() const { return goods.itemDefId; }
  bool soldOut() const { return isSold; }
  int count() const { return config ? config->count : 0; }
  int requireLevel() const { return config ? config->level : 0; }
  std::shared_ptr<EntityData> buyGoodsEntityData() const;   // none after it was sold
  std::shared_ptr<EntityData> moneyCostEntityData() const;  // none for unknown goods
  void Buy() { isSold = true; }

 private:
  const Vd_item_coc_goodsConfig* config = nullptr;
  bool isSold = false;
  EntityData goods;
};

// A shop whose goods the server chooses at random. New ones come after some hours, or at once for gems.
class RandomShopInfo {
 public:
  void Init(std::shared_ptr<Vo::RandomShop> randomShop);

  int userId() const { return record ? record->userId : -1; }
  int shopId() const { return record ? record->typeId : -1; }
  int shelfCount() const { return config ? config->shelfCount : 0; }
  int refreshIntervalValue() const { return config ? config->intervalValue : 0; }
  int nextRefreshTime() const { return record ? record->lastTime + refreshIntervalValue() : 0; }
  int leftRefreshTime() const;  // below 0 when it is over
  const std::shared_ptr<EntityData>& resetCost() const { return cost; }
  const std::vector<std::shared_ptr<RandomShopItemInfo>>& listGoods() const { return goods; }

 private:
  std::shared_ptr<Vo::RandomShop> record;
  const Vd_item_lucky_shopConfig* config = nullptr;
  std::vector<std::shared_ptr<RandomShopItemInfo>> goods;
  std::shared_ptr<EntityData> cost;
};
