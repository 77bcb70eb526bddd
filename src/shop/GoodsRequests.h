#pragma once

#include <string>
#include <vector>

#include "net/Requests.h"

// Requests about flower stands, their wrappings and the cash register. A stand is named by its first cell, in
// the server's form, and its layer.

// Puts goods on an empty stand. A wrapper of -1 means none.
REQUEST(GoodsOnShelfReq, SureRequest, GoodsOnShelf, userId, (std::string, gridId), (int, gridLayer),
        (int, itemDefId), (int, count), (int, wrapperId), (std::vector<int>, gifts), reqTime)

// Starts the sale.
REQUEST(GoodsOnSellReq, SureRequest, GoodsOnSell, userId, (std::string, gridId), (int, gridLayer), reqTime)

// Sells one piece. The flower stands don't use it: the server sells by its own clock.
REQUEST(GoodsSellReq, SureRequest, GoodsSell, userId, (std::string, gridId), (int, gridLayer), reqTime)

// Ends the sale now. It sends the price in gems that the player saw.
REQUEST(GoodsSellUpSpeedReq, SureRequest, GoodsSellUpSpeed, userId, (std::string, gridId), (int, gridLayer),
        (int, cliCost), reqTime)

// Collects the coins of a sale. The callback tells whether the server accepted it.
IMMEDIATE_REQUEST(GoodsGetExpReq, StatusRequest, GoodsGetExp, userId, (std::string, gridId), (int, girdLayer),
                  reqTime)

REQUEST(GoodsBuyWrapperReq, SureRequest, GoodsBuyWrapper, userId, (int, itemId), reqTime)
REQUEST(GoodsBuyGiftReq, SureRequest, GoodsBuyGift, userId, (int, itemId), reqTime)

// Empties the cash register.
IMMEDIATE_REQUEST(GoodsRecycleCashierReq, SureRequest, GoodsRecycleCashier, userId, reqTime)
