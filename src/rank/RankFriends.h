#pragma once

#include <memory>
#include <vector>

#include "net/records/people.h"

// The friends that the hall shows.
// Not built yet: friends and those of a social network. Until then they are those of the login.
struct RankFriends {
  static std::vector<std::shared_ptr<Vo::FriendInfo>> All();  // with the player, the highest level first
};
