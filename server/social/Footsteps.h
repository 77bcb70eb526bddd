#pragma once

#include "net/records/people.h"
#include "server/core/World.h"

// Who has been in a player's town lately, and who of them has helped there.
struct Footsteps {
  static void Leave(World& world, int visitor, int owner, bool hasHelped);

  using People = Vo::MapOf<Vo::FriendInfo>;  // the last one first
  static People Visitors(World& world, int owner);
  static People Helpers(World& world, int owner);
};
