#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"

// Buys missing pieces of an item for gems. `exId` tells the server what they are for.
class ItemQuickBuyReq : public Request {
 public:
  ItemQuickBuyReq(int userId, int itemDefId, int count, int exId)
      : Request(APINameConst::ItemQuickBuy, {userId, itemDefId, count, exId})
  {
    SetImmediate(true);
  }
};
