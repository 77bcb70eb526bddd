#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "items/town/FriendProxy.h"
#include "net/Requests.h"
#include "session/VisitInitReq.h"

// The server's answer after the player wanted to follow somebody.
struct FriendFollowAck {
  static constexpr int FOLLOW_TARGET_USER_INFO_NOT_FOUND = 98, FOLLOW_USER_CODE_WRONG = 99,
                       FOLLOW_USER_SUCCESS = 100, FOLLOW_USER_SUCCESS_BE_FRIEND = 101,
                       FOLLOW_USER_FAILD_FRIENDS_FULL = 102, FOLLOW_USER_FAILD_TARGET_FANS_FULL = 103,
                       FOLLOW_USER_FAILD_FOLLOWING_FULL = 104, UNFOLLOW_USER_SUCCESS = 100,
                       SEARCH_USER_SUCCESS = 100;
  int result = 0;

  bool IsFollowing() const
  {
    return result == FOLLOW_USER_SUCCESS || result == FOLLOW_USER_SUCCESS_BE_FRIEND;
  }
};

// Follows a player, and tells the server in which window this player was found. The server answers with a
// number, and the callback gets a `FriendFollowAck`.
struct FriendFollowReq : SureRequest {
  const int userId, targetUserId;

  FriendFollowReq(int userId, int targetUserId)
      : SureRequest(APINameConst::FriendFollow, {userId, targetUserId, VisitInitReq::Trigger}),
        userId(userId),
        targetUserId(targetUserId)
  {
    SetImmediate(true);
  }
  void Sucess(const Value& value) override
  {
    const auto result = DataCopy::CopyDataStructure<int>(value);
    OnSuccessCallback(std::make_shared<FriendFollowAck>(FriendFollowAck{result ? *result : 0}));
  }
};

struct FriendUnFollowReq : Request {
  const int userId, targetUserId;

  FriendUnFollowReq(int userId, int targetUserId)
      : Request(APINameConst::FriendUnfollow, {userId, targetUserId, VisitInitReq::Trigger}),
        userId(userId),
        targetUserId(targetUserId)
  {
  }
};

IMMEDIATE_REQUEST(FriendSearchWithCodeReq, SureRequest, FriendSearchWithCode, (int, userId),
                  (std::string, friendCode))

// What the social network knows of players, of whom the server takes only so many at once.
struct FriendGetUserSocialInfoReq : RecordRequest<FriendProxy::SocialPeople> {
  static constexpr size_t Max = 20;
  const int userId;
  std::vector<int> targetUserIds;

  FriendGetUserSocialInfoReq(int userId, std::vector<int> ids)
      : RecordRequest(APINameConst::FriendGetUserSocialInfo), userId(userId), targetUserIds(std::move(ids))
  {
    targetUserIds.resize(std::min(targetUserIds.size(), Max));
    SetParams({userId, targetUserIds});
  }
};
