#pragma once

#include <memory>
#include <vector>

#include "net/records/people.h"

// The friends that the hall shows: those of a social network, or else those of the game.
struct RankFriends {
  static std::vector<std::shared_ptr<Vo::FriendInfo>> All();  // with the player, the highest level first
};
