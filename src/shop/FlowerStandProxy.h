#pragma once

#include <memory>
#include <vector>

#include "core/Proxy.h"
#include "net/records/making.h"

// What lies on one flower stand.
struct GoodsInfo {
  int userId = 0, decorId = 0, itemDefId = 0;
  int count = 0;
  int harvestTime = 0;    // the sale ends then
  int isSell = 0;         // 0: it hasn't begun
  int packageDefId = -1;  // the wrapping, -1 for none
  std::vector<int> giftDefId;
  Vo::IntMap rewards;
};
using GoodsInfoPtr = std::shared_ptr<GoodsInfo>;

// The goods on all stands of a town: as the server tells them when it is entered, and as the stands change
// them from then on. So a stand that is made anew never sells the same twice.
class FlowerStandProxy : public Proxy<FlowerStandProxy>, public IProxy {
 public:
  std::vector<std::shared_ptr<Vo::Goods>> floweGoodsList;  // in the order of the reply

  int flowerGoodsCount() const { return static_cast<int>(floweGoodsList.size()); }
  void NewOrClear() override { floweGoodsList.clear(); }
  void Init(const GameInitAck& ack) override;

  static GoodsInfoPtr CreateFlowerGoodsInfo(const Vo::Goods& goods);
  GoodsInfoPtr GetFlowerGoodsInfoByDecroId(int decorID) const;  // a copy; none for an empty stand
  Vo::Goods& GoodsOn(int decorID);                              // added when there are none
  void Clear(int decorID);
};
