#pragma once

#include <optional>
#include <string>
#include <vector>

#include "server/core/World.h"

class Json;

// Several calls that were sent in one request.
struct Batch {
  std::vector<std::string> calls;  // JSON such as [["game.init",[100001]]], compressed or not
  std::string token;
  int number = 0;  // rises with each batch of a login; 0 when it isn't numbered
};

// Answers batches. It finds the caller by the token and runs the calls one after another. The changes of a
// batch and its answer are saved together. So if the same batch is sent again, even after the server was
// killed, it gets the same answer and nothing is done twice.
class Exchange {
 public:
  Exchange(World& world, std::string address) : world_(world), address_(std::move(address)) {}

  // Throws when nothing can be saved. Then nothing was changed.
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
