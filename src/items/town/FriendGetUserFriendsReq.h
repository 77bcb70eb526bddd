#pragma once

#include "items/town/FriendProxy.h"
#include "net/Requests.h"

// Takes the player's friends over before the caller gets the answer.
struct FriendsRequest : Request {
  using Request::Request;
  void Sucess(const Value& value) override;
};

// Fetches the lists of the player's friends, fans, and the people whom the player follows.
IMMEDIATE_REQUEST(FriendGetUserFriendsReq, FriendsRequest, FriendGetUserFriends, (int, userId))
