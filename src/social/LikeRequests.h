#pragma once

#include "net/Requests.h"

// Fetches the likes of the player's own town, and what is in its gift box. The answer is a `LikeAck`.
IMMEDIATE_REQUEST(UpvoteGetInfoReq, Request, UpvoteGetInfo, userId)
