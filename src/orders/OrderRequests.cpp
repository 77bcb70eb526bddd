#include "orders/OrderRequests.h"

#include "core/ServerTime.h"
#include "items/DataUtility.h"
#include "items/UserDataManager.h"
#include "net/APINameConst.h"
#include "platform/base/Json.h"

namespace {

int Player()
{
  const auto user = UserDataManager::Automatic()->user;
  return user ? user->userId : -1;
}

int Now()
{
  return ServerTime::Instance()->ServerSecond();
}

}  // namespace

void OrderPlaceRequest::Sucess(const Value& value)
{
  OnSuccessCallback(DataUtility::CopyDataStructure<Vo::Order>(value));
}

OrderFlushRequest::OrderFlushRequest(int borderId, int position, int type)
    : OrderPlaceRequest(APINameConst::OrderFlush, {Player(), borderId, position, type, Now()})
{
}

OrderCompleteRequest::OrderCompleteRequest(int borderId, int position, int orderId)
    : OrderPlaceRequest(APINameConst::OrderComplete, {Player(), borderId, position, orderId, Now()})
{
}

void OrderStatusRequest::Sucess(const Value& value)
{
  const Json answer = value.As<Json>();
  OnSuccessCallback((answer.isObject() ? answer["status"] : answer) == true);
}

OrderSkipCooldownRequest::OrderSkipCooldownRequest(int position, int orderId, int cliCost)
    : OrderStatusRequest(APINameConst::OrderSkipOrderCooldown, {Player(), position, orderId, cliCost, Now()})
{
}

OrderManualFlushRequest::OrderManualFlushRequest(int position)
    : OrderStatusRequest(APINameConst::OrderManualFlush, {Player(), position, Now()})
{
}

OrderGetBuildingFriendshipRewardRequest::OrderGetBuildingFriendshipRewardRequest(int friendshipId, int level)
    : OrderStatusRequest(APINameConst::OrderGetBuildingFriendshipReward,
                         {Player(), friendshipId, level, Now()})
{
}
