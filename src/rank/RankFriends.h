#pragma once

#include <memory>
#include <vector>

#include "net/records/people.h"
#include "platform/base/Delegate.h"

// What the rankings ask of friends.
// Not built yet: friends, and who of those shown wants help. Until then nobody does.
struct RankFriends {
  static std::vector<std::shared_ptr<Vo::FriendInfo>> All();  // with the player
  static bool IsNeedHelp(int userId) { return false; }
  static void AskForHelpMarks(const std::vector<int>& userIds, const Delegate<void()>& answered) {}
};
