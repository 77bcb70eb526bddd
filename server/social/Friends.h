#pragma once

#include <string>
#include <vector>

#include "net/records/people.h"
#include "server/core/World.h"

// The players whom a player follows, and the fans, who follow this player. Two players who follow each other
// are friends. The robot Tick isn't in these lists, as the game always shows him as a friend.
class Friends {
 public:
  // The answers to a player who wants to follow somebody.
  enum Result {
    NobodyFound = 98,
    Done = 100,
    AreFriends = 101,
    TooManyFriends = 102,
    TargetIsFull = 103,
    TooManyFollowed = 104
  };

  Friends(World& world, int userId);

  Vo::Friends Lists() const;     // for the game; each player is in only one list
  std::vector<int> All() const;  // the friends
  bool IsFriend(int other) const { return Follows(other) && IsFollowedBy(other); }
  bool Follows(int other) const;
  bool IsFollowedBy(int other) const;

  Result Follow(int other);
  void Unfollow(int other);
  void KnowFans();  // marks all fans as known

 private:
  void MeetNeighbours();

  World& world_;
  const int userId_;
};
