#pragma once

#include "items/town/UserDataManager.h"
#include "net/Requests.h"

// The requests about market shops. Shelves are counted from 1.

// Asks for the shop of a player; -1 stands for the player who asks.
struct TransactionVisitShopReq : SureRequest {
  const int userId = AppData::USER_ID, visitUserId, reqTime = ServerTime::Now();

  explicit TransactionVisitShopReq(int visitUserId)
      : SureRequest(APINameConst::TransactionVisitShop), visitUserId(visitUserId == -1 ? userId : visitUserId)
  {
    SetParams({userId, this->visitUserId, reqTime}).SetImmediate(true);
  }
};
IMMEDIATE_REQUEST(TransactionRefreshListReq, SureRequest, TransactionRefreshList, userId, reqTime)
// `price` is for all things together.
IMMEDIATE_REQUEST(TransactionUpperColumnReq, StatusRequest, TransactionUpperColumn, userId, reqTime,
                  (int, columnNumber), (int, itemDefId), (int, count), (int, price))
IMMEDIATE_REQUEST(TransactionDownColumnReq, StatusRequest, TransactionDownColumn, userId, reqTime,
                  (int, columnNumber))
// Buys from the player whose town is shown.
struct TransactionBuyItemDefIdReq : StatusRequest {
  const int loginUserId = AppData::USER_ID, buyUserId = UserDataManager::Automatic()->personalInfo.userId;
  const int reqTime = ServerTime::Now(), columnNumber, itemDefId, count, price;

  TransactionBuyItemDefIdReq(int columnNumber, int itemDefId, int count, int price)
      : StatusRequest(APINameConst::TransactionBuyItemDefId),
        columnNumber(columnNumber),
        itemDefId(itemDefId),
        count(count),
        price(price)
  {
    SetParams({loginUserId, buyUserId, reqTime, columnNumber, itemDefId, count, price}).SetImmediate(true);
  }
};
// `unlockNumber`: how many shelves are opened with gems then, including this one.
IMMEDIATE_REQUEST(TransactionBuyUnlockColumnReq, StatusRequest, TransactionBuyUnlockColumn, userId, reqTime,
                  (int, unlockNumber))
// In the next three, `secondNumber` is the number of seconds that the player skips with gems, or 0.
IMMEDIATE_REQUEST(TransactionSpeedMoneyReq, StatusRequest, TransactionSpeedMoney, userId, reqTime,
                  (int, columnNumber), (int, secondNumber))
IMMEDIATE_REQUEST(TransactionOpenAdvertiseReq, StatusRequest, TransactionOpenAdvertise, userId, reqTime,
                  (int, secondNumber))
IMMEDIATE_REQUEST(TransactionCloseAdvertiseReq, StatusRequest, TransactionCloseAdvertise, userId, reqTime,
                  (int, secondNumber))
