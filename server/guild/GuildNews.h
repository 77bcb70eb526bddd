#pragma once

#include <string>

#include "server/core/World.h"

// What players have done lately. The neighbours in their guild write about it on its board, each thing once.
// `what` is part of text ids: for "train" they are "board_train_1", "board_train_2" and so on.
struct GuildNews {
  // Does nothing for neighbours, and for players without a guild.
  static void Tell(World& world, int userId, const std::string& what);
  // Returns the last thing that another member did on the day before `moment`, in the form of a
  // `BoardMessage`, and removes it. "" when there is none. Each kind of thing is told every second day at
  // most.
  static std::string Take(World& world, int cocId, int writer, int moment);
};
