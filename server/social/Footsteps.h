#pragma once

#include "net/records/people.h"
#include "server/core/World.h"

// Remembers which players have visited a town lately, and which of them have helped there.
struct Footsteps {
  static void Leave(World& world, int visitor, int owner, bool hasHelped);

  using People = Vo::MapOf<Vo::FriendInfo>;  // the latest visitor comes first
  static People Visitors(World& world, int owner);
  static People Helpers(World& world, int owner);
};
