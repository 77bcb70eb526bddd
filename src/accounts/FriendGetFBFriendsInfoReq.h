#pragma once

#include "items/town/FriendProxy.h"
#include "net/Requests.h"

// The players behind ids of a social network.
REQUEST(FriendGetFBFriendsInfoReq, RecordRequest<FriendProxy::SocialPeople>, FriendGetFBFriendsInfo, userId,
        (std::vector<std::string>, ids))
