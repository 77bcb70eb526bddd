#pragma once

#include <mutex>
#include <string>

#include "server/core/World.h"

namespace httplib {
class Server;
}  // namespace httplib

// Answers the practice versions of the account and payment services, see `PracticeServer` of the game.
// Questions and answers are JSON texts.
class AccountEndpoints {
 public:
  AccountEndpoints(World& world, std::mutex& oneByOne) : world_(world), oneByOne_(oneByOne) {}
  void Open(httplib::Server& server);

 private:
  Json Answer(const std::string& endpoint, const Json& question);

  World& world_;
  std::mutex& oneByOne_;
};
