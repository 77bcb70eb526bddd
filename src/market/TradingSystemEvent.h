#pragma once

#include "platform/base/EventNames.h"

// The shop of the town now shown may have changed. Arguments: whether to ask the server also for one that is
// known, and what to run afterwards.
EVENT_NAMES(TradingSystemEvent, (UpdateShopInfo, "tradingsystemevent_updateshopinfo"));

// What the beginner guidance waits for. The blanks belong to the names.
EVENT_NAMES(TradingGuideEvent, (SaleListLoad, " Trading.SaleList.Load"),
            (SaleListOtherLoad, " Trading.SaleList.Other.Load"), (MarketLoad, " Trading.Market.Load"),
            (SellGoods, "Trading.SellGoods"));
