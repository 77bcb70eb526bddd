#pragma once

#include <optional>
#include <string>
#include <vector>

#include "server/core/World.h"

class Json;

// A batch of calls, as one request brings it.
struct Batch {
  std::vector<std::string> calls;  // texts such as [["game.init",[100001]]], zipped or not
  std::string token;
  int number = 0;  // grows from batch to batch within a login; 0 for none
};

// Answers batches: finds out who calls, and runs the calls strictly one after another. A batch and its answer
// are kept in one go, so that one that is sent again, even to a server that was killed meanwhile, gets the
// same answer and books nothing twice.
class Exchange {
 public:
  Exchange(World& world, std::string address) : world_(world), address_(std::move(address)) {}

  // Throws when nothing can be kept; then nothing has happened.
  std::string Answer(const Batch& batch);

 private:
  using Session = std::optional<Store::Session>;

  std::string Run(const std::vector<Json>& calls, const Session& session, int number);
  int Try(const Json& call, const Session& session, int number, std::string& elements);
  Json Run(const Json& call, const Session& session, int number);
  Json LogIn(const Json& parameters);
  void WarnOfUnknown(int code) const;

  World& world_;
  std::string address_;
};
