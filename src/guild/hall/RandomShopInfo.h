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

  int goodsId() const { return config_ ? config_->luckyGoodsId : -1; }
  int itemDefId() const { return goods_.itemDefId; }
  bool soldOut() const { return isSold_; }
  int count() const { return config_ ? config_->count : 0; }
  int requireLevel() const { return config_ ? config_->level : 0; }
  std::shared_ptr<EntityData> buyGoodsEntityData() const;   // none after it was sold
  std::shared_ptr<EntityData> moneyCostEntityData() const;  // none for unknown goods
  void Buy() { isSold_ = true; }

 private:
  const Vd_item_coc_goodsConfig* config_ = nullptr;
  bool isSold_ = false;
  EntityData goods_;
};

// A shop whose goods the server chooses at random. New ones come after some hours, or at once for gems.
class RandomShopInfo {
 public:
  void Init(std::shared_ptr<Vo::RandomShop> randomShop);

  int userId() const { return record_ ? record_->userId : -1; }
  int shopId() const { return record_ ? record_->typeId : -1; }
  int shelfCount() const { return config_ ? config_->shelfCount : 0; }
  int refreshIntervalValue() const { return config_ ? config_->intervalValue : 0; }
  int nextRefreshTime() const { return record_ ? record_->lastTime + refreshIntervalValue() : 0; }
  int leftRefreshTime() const;  // below 0 when it is over
  const std::shared_ptr<EntityData>& resetCost() const { return cost_; }
  const std::vector<std::shared_ptr<RandomShopItemInfo>>& listGoods() const { return goods_; }

 private:
  std::shared_ptr<Vo::RandomShop> record_;
  const Vd_item_lucky_shopConfig* config_ = nullptr;
  std::vector<std::shared_ptr<RandomShopItemInfo>> goods_;
  std::shared_ptr<EntityData> cost_;
};
