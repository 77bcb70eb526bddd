#pragma once

#include <string>

#include "server/core/World.h"

// The accounts of the practice account service. A player logs in with a secret of the device: as a guest, or
// with another service. The services have the numbers 1 to 4, as in the game, and each device has one account
// at each of them.
struct ServiceAccounts {
  // The answers have the same members as those of the real kit.
  static Json LogIn(World& world, const Json& question);
  static Json Link(World& world, const Json& question);

  // The name of the account's player in the world. The call is refused without a token from `LogIn`.
  static std::string PlayerOf(World& world, const std::string& account, const std::string& token);
  static bool IsReserved(const std::string& playerName);  // such names can't be used for a login by name

  // The social network: who somebody is there, and whom they know.
  static Json FindFriends(World& world, const Json& question);
  static std::optional<int> PlayerInNetwork(World& world, const std::string& id);  // none who plays
};
