#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"

// Buys missing items for gems. `exId` tells the server for what they are needed.
class ItemQuickBuyReq : public Request {
 public:
  ItemQuickBuyReq(int userId, int itemDefId, int count, int exId)
      : Request(APINameConst::ItemQuickBuy, {userId, itemDefId, count, exId})
  {
    SetImmediate(true);
  }
};
