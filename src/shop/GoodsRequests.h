#pragma once

#include <memory>
#include <string>
#include <vector>

#include "net/Requests.h"
#include "net/records/making.h"
#include "net/records/profile.h"
#include "net/records/town.h"
#include "platform/base/Reflected.h"

// Requests about flower stands, their wrappings and the cash register. A stand is named by its first cell, in
// the server's form, and its layer.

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

// Puts goods on an empty stand. A wrapper of -1 means none.
REQUEST(GoodsOnShelfReq, RecordRequest<GoodsOnShelfAck>, GoodsOnShelf, userId, (std::string, gridId),
        (int, gridLayer), (int, itemDefId), (int, count), (int, wrapperId), (std::vector<int>, gifts),
        reqTime)

// Starts the sale.
REQUEST(GoodsOnSellReq, SureRequest, GoodsOnSell, userId, (std::string, gridId), (int, gridLayer), reqTime)

// Sells one piece. The flower stands don't use it: the server sells by its own clock.
REQUEST(GoodsSellReq, RecordRequest<GoodsSellAck>, GoodsSell, userId, (std::string, gridId), (int, gridLayer),
        reqTime)

// Ends the sale now. It sends the price in gems that the player saw.
REQUEST(GoodsSellUpSpeedReq, RecordRequest<GoodsSellUpSpeedAck>, GoodsSellUpSpeed, userId,
        (std::string, gridId), (int, gridLayer), (int, cliCost), reqTime)

// Collects the coins of a sale. The callback tells whether the server accepted it.
IMMEDIATE_REQUEST(GoodsGetExpReq, StatusRequest, GoodsGetExp, userId, (std::string, gridId), (int, girdLayer),
                  reqTime)

REQUEST(GoodsBuyWrapperReq, RecordRequest<GoodsBuyAck>, GoodsBuyWrapper, userId, (int, itemId), reqTime)
REQUEST(GoodsBuyGiftReq, RecordRequest<GoodsBuyAck>, GoodsBuyGift, userId, (int, itemId), reqTime)

// Empties the cash register.
IMMEDIATE_REQUEST(GoodsRecycleCashierReq, RecordRequest<GoodsSellAck>, GoodsRecycleCashier, userId, reqTime)
