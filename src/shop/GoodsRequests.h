#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/APINameConst.h"
#include "net/PlayerRequest.h"
#include "net/records/making.h"
#include "net/records/profile.h"
#include "net/records/town.h"
#include "platform/base/Reflected.h"

// What the server hears of flower stands, their wrapping and the cash register. A stand is told by the wire
// id of its first cell and its layer.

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
class GoodsOnShelfReq : public RecordRequest<GoodsOnShelfAck> {
 public:
  GoodsOnShelfReq(const std::string& gridId, int gridLayer, int itemDefId, int count, int wrapperId,
                  const std::vector<int>& gifts)
      : RecordRequest(APINameConst::GoodsOnShelf, {gridId, gridLayer, itemDefId, count, wrapperId, gifts})
  {
  }
};

// Begins the sale.
class GoodsOnSellReq : public PlayerRequest {
 public:
  GoodsOnSellReq(const std::string& gridId, int gridLayer)
      : PlayerRequest(APINameConst::GoodsOnSell, {gridId, gridLayer})
  {
  }
};

// Sells one piece. The stands leave that to the server's clock.
class GoodsSellReq : public RecordRequest<GoodsSellAck> {
 public:
  GoodsSellReq(const std::string& gridId, int gridLayer)
      : RecordRequest(APINameConst::GoodsSell, {gridId, gridLayer})
  {
  }
};

// Ends the sale for as many gems as the player saw.
class GoodsSellUpSpeedReq : public RecordRequest<GoodsSellUpSpeedAck> {
 public:
  GoodsSellUpSpeedReq(const std::string& gridId, int gridLayer, int cliCost)
      : RecordRequest(APINameConst::GoodsSellUpSpeed, {gridId, gridLayer, cliCost})
  {
  }
};

// Collects what the sale has brought. The callback hears whether the server has booked it.
class GoodsGetExpReq : public StatusRequest {
 public:
  GoodsGetExpReq(const std::string& gridId, int girdLayer)
      : StatusRequest(APINameConst::GoodsGetExp, {gridId, girdLayer})
  {
    SetImmediate(true);
  }
};

class GoodsBuyWrapperReq : public RecordRequest<GoodsBuyAck> {
 public:
  explicit GoodsBuyWrapperReq(int itemId) : RecordRequest(APINameConst::GoodsBuyWrapper, {itemId}) {}
};

class GoodsBuyGiftReq : public RecordRequest<GoodsBuyAck> {
 public:
  explicit GoodsBuyGiftReq(int itemId) : RecordRequest(APINameConst::GoodsBuyGift, {itemId}) {}
};

// Empties the cash register.
class GoodsRecycleCashierReq : public RecordRequest<GoodsSellAck> {
 public:
  GoodsRecycleCashierReq() : RecordRequest(APINameConst::GoodsRecycleCashier, {}) { SetImmediate(true); }
};
