#pragma once

#include "net/Requests.h"

// Buys coins for gems.
IMMEDIATE_REQUEST(BuyTokenRequest, Request, ItemBuyToken, userId, (std::string, produceId))
