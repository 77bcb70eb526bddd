#pragma once

#include <mutex>
#include <string>

#include "server/core/World.h"

namespace httplib {
class Server;
}  // namespace httplib

// Where the stand-ins for accounts and payments ask, see `PracticeServer` of the game: a JSON text each way.
class AccountDoors {
 public:
  AccountDoors(World& world, std::mutex& oneByOne) : world_(world), oneByOne_(oneByOne) {}
  void Open(httplib::Server& server);

 private:
  Json Answer(const std::string& door, const Json& question);

  World& world_;
  std::mutex& oneByOne_;
};
