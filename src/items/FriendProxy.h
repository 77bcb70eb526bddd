#pragma once

#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "core/Proxy.h"
#include "net/AppData.h"
#include "net/records/people.h"
#include "platform/base/Value.h"

// The code by which others find the player.
// Not built yet: friends. Until then there are none.
class FriendProxy : public Proxy<FriendProxy>, public IProxy {
 public:
  void NewOrClear() override
  {
    friendCode = nullptr;
    helpInfos.clear();
  }
  void Init(const GameInitAck& ack) override;

  int SelfID() const { return AppData::USER_ID; }
  std::string SelfFriendCode() const { return friendCode ? friendCode->friendCode : ""; }
  int allFriendCount() const { return 0; }
  void UpdateFriendData(const Value& reply) {}  // of "friend.getUserFriends"

  // Who asks others for help, which lists of players show with a red dot. Lists ask for the players that they
  // show, and are told when the marks are known.
  void AskWhoNeedsHelp(const std::vector<int>& userIds, const Delegate<void()>& told);
  void UpdateOhterUserHelpInfos(const Value& reply);  // of "game.getInteraction"
  bool IsNeedHelp(int userId) const { return userId != AppData::USER_ID && helpInfos.contains(userId); }

 private:
  std::unordered_set<int> helpInfos;
  std::shared_ptr<Vo::FriendCode> friendCode;
};
