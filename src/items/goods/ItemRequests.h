#pragma once

#include "net/Requests.h"

// Buys items at their price in the store.
REQUEST(ItemBuyReq, Request, ItemBuy, (int, userId), (int, itemDefId), (int, count))

// Buys missing items for gems. `exId` tells the server for what they are needed.
IMMEDIATE_REQUEST(ItemQuickBuyReq, Request, ItemQuickBuy, (int, userId), (int, itemDefId), (int, count),
                  (int, exId))
