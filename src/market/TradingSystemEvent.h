#pragma once

#include "platform/base/EventNames.h"

// The shop of the town that is shown may have changed. Arguments: whether to ask the server even if the shop
// is known, and a function to call afterwards.
EVENT_NAMES(TradingSystemEvent, (UpdateShopInfo, "tradingsystemevent_updateshopinfo"));
