#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/Requests.h"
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
REQUEST(GoodsOnShelfReq, RecordRequest<GoodsOnShelfAck>, GoodsOnShelf, userId, (std::string, gridId),
        (int, gridLayer), (int, itemDefId), (int, count), (int, wrapperId), (std::vector<int>, gifts),
        reqTime)

// Begins the sale.
REQUEST(GoodsOnSellReq, SureRequest, GoodsOnSell, userId, (std::string, gridId), (int, gridLayer), reqTime)

// Sells one piece. The stands leave that to the server's clock.
REQUEST(GoodsSellReq, RecordRequest<GoodsSellAck>, GoodsSell, userId, (std::string, gridId), (int, gridLayer),
        reqTime)

// Ends the sale for as many gems as the player saw.
REQUEST(GoodsSellUpSpeedReq, RecordRequest<GoodsSellUpSpeedAck>, GoodsSellUpSpeed, userId,
        (std::string, gridId), (int, gridLayer), (int, cliCost), reqTime)

// Collects what the sale has brought. The callback hears whether the server has booked it.
IMMEDIATE_REQUEST(GoodsGetExpReq, StatusRequest, GoodsGetExp, userId, (std::string, gridId), (int, girdLayer),
                  reqTime)

REQUEST(GoodsBuyWrapperReq, RecordRequest<GoodsBuyAck>, GoodsBuyWrapper, userId, (int, itemId), reqTime)
REQUEST(GoodsBuyGiftReq, RecordRequest<GoodsBuyAck>, GoodsBuyGift, userId, (int, itemId), reqTime)

// Empties the cash register.
IMMEDIATE_REQUEST(GoodsRecycleCashierReq, RecordRequest<GoodsSellAck>, GoodsRecycleCashier, userId, reqTime)
