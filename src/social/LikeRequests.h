#pragma once

#include "net/Requests.h"
#include "social/LikeProxy.h"

// Fetches the likes of the player's own town, and what is in its gift box. The answer is a `LikeAck`.
IMMEDIATE_REQUEST(UpvoteGetInfoReq, Request, UpvoteGetInfo, userId)

// Likes the town of another player.
IMMEDIATE_REQUEST(LikeReq, RecordRequest<LikeAck>, UpvoteClick, (int, userId), (int, otherUserId))
