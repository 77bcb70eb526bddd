/*
 * Ties each request about letters and wishes to its API name and passes its arguments on as a
 * list, in which the order alone tells them apart.
 */
#include "orders/OrderRequests.h"

#include "net/APINameConst.h"

// Tearing the letter at position 5 of board 3 gives {3, 5, 2}.
OrderFlushRequest::OrderFlushRequest(int borderId, int position, int type)
    : RecordRequest(APINameConst::OrderFlush, {borderId, position, type})
{
}

OrderCompleteRequest::OrderCompleteRequest(int borderId, int position, int orderId)
    : RecordRequest(APINameConst::OrderComplete, {borderId, position, orderId})
{
}

// The place is told by its position alone here, without the board.
OrderSkipCooldownRequest::OrderSkipCooldownRequest(int position, int orderId, int cliCost)
    : StatusRequest(APINameConst::OrderSkipOrderCooldown, {position, orderId, cliCost})
{
}

OrderManualFlushRequest::OrderManualFlushRequest(int position)
    : StatusRequest(APINameConst::OrderManualFlush, {position})
{
}

OrderGetBuildingFriendshipRewardRequest::OrderGetBuildingFriendshipRewardRequest(int friendshipId, int level)
    : StatusRequest(APINameConst::OrderGetBuildingFriendshipReward, {friendshipId, level})
{
}
