#pragma once

#include <string>

#include "net/records/people.h"
#include "platform/base/Reflected.h"

// A player whom the player knows from a social network.
struct FriendGetUserSocialInfoAck : Vo::FriendInfo {
  REFLECTED_RECORD
  int plantCnt = 0, golds = 0, diamonds = 0;
  std::string _facebookId, facebookName, facebookHeadImgUrl;

  const std::string& facebookId() const { return _facebookId; }
  void SetfacebookId(const std::string& sent);  // removes the first and the last character
};
