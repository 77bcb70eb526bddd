#pragma once

#include <memory>
#include <vector>

#include "net/records/people.h"

// The friends that the hall shows: those of a social network, or the game's friends if there are none.
struct RankFriends {
  // Includes the player; the highest level comes first.
  static std::vector<std::shared_ptr<Vo::FriendInfo>> All();
};
