#pragma once

#include <string>

#include "server/core/World.h"

// The accounts of the stand-in for the maker's account service. Somebody signs in by a secret of the device,
// either as its guest or by another service (1 to 4, as the game numbers them), of which each device's owner
// has an account.
struct ServiceAccounts {
  // Answers the members of the kit's own answers.
  static Json LogIn(World& world, const Json& question);
  static Json Link(World& world, const Json& question);

  // The name of the account's player in the world. Refused without a token that `LogIn` has issued.
  static std::string PlayerOf(World& world, const std::string& account, const std::string& token);
  static bool IsReserved(const std::string& playerName);  // nobody may come by it in another way

  // The social network: who somebody is there, and whom he knows.
  static Json FindFriends(World& world, const Json& question);
  static std::optional<int> PlayerInNetwork(World& world, const std::string& id);  // none who plays
};
