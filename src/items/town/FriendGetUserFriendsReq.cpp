/*
 * Updates FriendProxy first, so the callback already sees the new lists.
 */
#include "items/town/FriendGetUserFriendsReq.h"

void FriendsRequest::Sucess(const Value& value)
{
  FriendProxy::Instance()->UpdateFriendData(value);
  OnSuccessCallback(value);
}
