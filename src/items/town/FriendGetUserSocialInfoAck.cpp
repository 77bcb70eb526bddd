/*
 * Fills the record by reflection, where facebookId goes through its setter.
 */
#include "items/town/FriendGetUserSocialInfoAck.h"

#include "platform/base/Reflection.h"

REFLECT(FriendGetUserSocialInfoAck, Vo::FriendInfo, plantCnt, golds, diamonds,
        (facebookId, PROPERTY(facebookId, SetfacebookId)), facebookName, facebookHeadImgUrl)

void FriendGetUserSocialInfoAck::SetfacebookId(const std::string& sent)
{
  // For text of two characters or fewer nothing would remain, and for shorter text the subtraction
  // would wrap around.
  _facebookId = sent.size() > 2 ? sent.substr(1, sent.size() - 2) : "";
}
