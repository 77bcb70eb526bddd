#pragma once

#include <memory>
#include <string>

#include "core/Proxy.h"
#include "net/AppData.h"
#include "net/records/people.h"
#include "platform/base/Value.h"

// The code by which others find the player.
// Not built yet: friends. Until then there are none.
class FriendProxy : public Proxy<FriendProxy>, public IProxy {
 public:
  void NewOrClear() override { friendCode = nullptr; }
  void Init(const GameInitAck& ack) override;

  int SelfID() const { return AppData::USER_ID; }
  std::string SelfFriendCode() const { return friendCode ? friendCode->friendCode : ""; }
  int allFriendCount() const { return 0; }
  void UpdateFriendData(const Value& reply) {}  // of "friend.getUserFriends"

 private:
  std::shared_ptr<Vo::FriendCode> friendCode;
};
