#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/news/Proxy.h"
#include "net/records/making.h"

// The goods on one flower stand.
struct GoodsInfo {
  int userId = 0, decorId = 0, itemDefId = 0;
  int count = 0;
  int harvestTime = 0;    // when the sale ends
  int isSell = 0;         // 0: the sale hasn't begun
  int packageDefId = -1;  // the wrapping; -1 for none
  std::vector<int> giftDefId;
  Vo::IntMap rewards;
};
using GoodsInfoPtr = std::shared_ptr<GoodsInfo>;

// The goods on all stands of a town. The server sends them when the town is entered; after that the stands
// update them. A stand that is made again reads them here, so it never sells the same piece twice.
class FlowerStandProxy : public Proxy<FlowerStandProxy>, public IProxy {
 public:
  std::vector<std::shared_ptr<Vo::Goods>> floweGoodsList;  // in the order of the server's answer

  int flowerGoodsCount() const { return static_cast<int>(floweGoodsList.size()); }
  // Only for scripts: copies in the same order, numbered from 0 on.
  std::map<int, GoodsInfoPtr> flowerGoodsInfoList() const;
  void NewOrClear() override { floweGoodsList.clear(); }
  void Init(const GameInitAck& ack) override;

  static GoodsInfoPtr CreateFlowerGoodsInfo(const Vo::Goods& goods);
  GoodsInfoPtr GetFlowerGoodsInfoByDecroId(int decorID) const;  // a copy; none for an empty stand
  Vo::Goods& GoodsOn(int decorID);                              // adds an entry if there is none
  void Clear(int decorID);
};
