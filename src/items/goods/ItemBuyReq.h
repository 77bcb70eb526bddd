#pragma once

#include "net/APINameConst.h"
#include "net/Request.h"

// Buys items at their price in the store.
class ItemBuyReq : public Request {
 public:
  ItemBuyReq(int userId, int itemDefId, int count)
      : Request(APINameConst::ItemBuy, {userId, itemDefId, count})
  {
  }
};
