#pragma once

#include <optional>
#include <string>

#include "server/core/World.h"

// The names by which players log in without an account of the account service.
struct PlayerNames {
  // A player can type the name with which they began, or the present name of their town. Capitals matter only
  // if several players have such a name. After a player has logged in by a name, it always leads to this
  // player, even if the town is renamed again. None if nobody has this name, or if several players have it.
  static std::optional<int> Find(World& world, const std::string& typed);
  // Tells the name of who has logged in last, for a game that has lost its settings. Otherwise players who
  // have never typed a name wouldn't find their town again.
  static Json TellLast(World& world, const Json& question);
};
