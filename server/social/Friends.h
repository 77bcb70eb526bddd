#pragma once

#include <string>
#include <vector>

#include "net/records/people.h"
#include "server/core/World.h"

// Whom somebody follows and by whom they are followed. Two who follow each other are friends. Tick isn't
// among them: he is everybody's friend anyway.
class Friends {
 public:
  // What the game is told after it asked to follow somebody.
  enum Result {
    NobodyFound = 98,
    Done = 100,
    AreFriends = 101,
    TooManyFriends = 102,
    TargetIsFull = 103,
    TooManyFollowed = 104
  };

  Friends(World& world, int userId);

  Vo::Friends Lists() const;     // as the game shows them, each player in one of them
  std::vector<int> All() const;  // the friends
  bool IsFriend(int other) const { return Follows(other) && IsFollowedBy(other); }
  bool Follows(int other) const;
  bool IsFollowedBy(int other) const;

  Result Follow(int other);
  void Unfollow(int other);
  void KnowFans();  // none of them is new any more

 private:
  void MeetNeighbours();

  World& world_;
  const int userId_;
};
