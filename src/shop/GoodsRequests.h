#pragma once

#include <memory>
#include <string>
#include <vector>

#include "items/DataUtility.h"
#include "net/APINameConst.h"
#include "net/Request.h"
#include "net/records/Vo.h"
#include "platform/base/Reflected.h"

// What the server hears of flower stands, their wrapping and the cash register. A stand is told by the wire
// id of its first cell and its layer.

// In the name of the player, also from a visit: the constructor adds the player before the parameters, and
// the time of now behind them.
class GoodsRequest : public Request {
 protected:
  GoodsRequest(const std::string& name, const Args& parameters);
};

// One whose caller gets the answer as a record.
template <class Ack>
class GoodsRequestFor : public GoodsRequest {
 public:
  void Sucess(const Value& value) override { OnSuccessCallback(DataUtility::CopyDataStructure<Ack>(value)); }

 protected:
  using GoodsRequest::GoodsRequest;
};

struct GoodsOnShelfAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::ItemLogs> itemLogs;
};
struct GoodsSellAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::ModuleProfile> moduleProfile;
  std::shared_ptr<Vo::ModuleProfileInfo> moduleProfileInfo;
};
struct GoodsSellUpSpeedAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::Goods> goods;
  std::vector<std::shared_ptr<Vo::ModuleProfileInfo>> profileInfoList;
};
struct GoodsBuyAck {
  REFLECTED_RECORD
  std::shared_ptr<Vo::Goods> goods;
};

// Puts goods on an empty stand; a wrapper of -1 stands for none.
class GoodsOnShelfReq : public GoodsRequestFor<GoodsOnShelfAck> {
 public:
  GoodsOnShelfReq(const std::string& gridId, int gridLayer, int itemDefId, int count, int wrapperId,
                  const std::vector<int>& gifts)
      : GoodsRequestFor(APINameConst::GoodsOnShelf, {gridId, gridLayer, itemDefId, count, wrapperId, gifts})
  {
  }
};

// Begins the sale.
class GoodsOnSellReq : public GoodsRequest {
 public:
  GoodsOnSellReq(const std::string& gridId, int gridLayer)
      : GoodsRequest(APINameConst::GoodsOnSell, {gridId, gridLayer})
  {
  }
};

// Sells one piece. The stands leave that to the server's clock.
class GoodsSellReq : public GoodsRequestFor<GoodsSellAck> {
 public:
  GoodsSellReq(const std::string& gridId, int gridLayer)
      : GoodsRequestFor(APINameConst::GoodsSell, {gridId, gridLayer})
  {
  }
};

// Ends the sale for as many gems as the player saw.
class GoodsSellUpSpeedReq : public GoodsRequestFor<GoodsSellUpSpeedAck> {
 public:
  GoodsSellUpSpeedReq(const std::string& gridId, int gridLayer, int cliCost)
      : GoodsRequestFor(APINameConst::GoodsSellUpSpeed, {gridId, gridLayer, cliCost})
  {
  }
};

// Collects what the sale has brought. The callback hears whether the server has booked it.
class GoodsGetExpReq : public GoodsRequest {
 public:
  GoodsGetExpReq(const std::string& gridId, int girdLayer)
      : GoodsRequest(APINameConst::GoodsGetExp, {gridId, girdLayer})
  {
    SetImmediate(true);
  }
  void Sucess(const Value& value) override;
};

class GoodsBuyWrapperReq : public GoodsRequestFor<GoodsBuyAck> {
 public:
  explicit GoodsBuyWrapperReq(int itemId) : GoodsRequestFor(APINameConst::GoodsBuyWrapper, {itemId}) {}
};

class GoodsBuyGiftReq : public GoodsRequestFor<GoodsBuyAck> {
 public:
  explicit GoodsBuyGiftReq(int itemId) : GoodsRequestFor(APINameConst::GoodsBuyGift, {itemId}) {}
};

// Empties the cash register.
class GoodsRecycleCashierReq : public GoodsRequestFor<GoodsSellAck> {
 public:
  GoodsRecycleCashierReq() : GoodsRequestFor(APINameConst::GoodsRecycleCashier, {}) { SetImmediate(true); }
};
