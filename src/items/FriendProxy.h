#pragma once

// Not built yet: the player's friends. Until then there are none.

#include "core/Proxy.h"
#include "net/AppData.h"
#include "platform/base/Value.h"

class FriendProxy : public Proxy<FriendProxy> {
 public:
  int SelfID() const { return AppData::USER_ID; }
  int allFriendCount() const { return 0; }
  void UpdateFriendData(const Value& reply) {}  // of "friend.getUserFriends"
};
