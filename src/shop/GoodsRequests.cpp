/*
 * Registers the fields of the server's answers about goods with the reflection system.
 */
#include "shop/GoodsRequests.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(GoodsOnShelfAck, itemLogs)
REFLECT_RECORD(GoodsSellAck, moduleProfile, moduleProfileInfo)
REFLECT_RECORD(GoodsSellUpSpeedAck, goods, profileInfoList)
REFLECT_RECORD(GoodsBuyAck, goods)
