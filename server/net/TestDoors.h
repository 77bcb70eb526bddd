#pragma once

#include <atomic>
#include <functional>
#include <mutex>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "server/net/Exchange.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

// What only tests may do, through doors that are shut for others: begin a player's town anew with whatever
// they need in it, change its records, and spoil the line between game and server.
class TestDoors {
 public:
  using Answer = std::function<std::string(const Batch&)>;

  TestDoors(World& world, std::mutex& oneByOne)
      : world_(world), oneByOne_(oneByOne), chance_(static_cast<unsigned>(world.now()))
  {
  }
  void Open(httplib::Server& server);

  // Answers a batch with all the trouble that is ordered for its calls.
  void Pass(Batch batch, const Answer& answer, httplib::Response& response);

 private:
  struct Trouble {
    std::string kind;  // "late", "lost", "garbled", "doubled", "refused" or "killed"
    std::string call;  // the only one that it strikes; "" for all
    double share = 1;  // of them
    int times = 0;     // until it is over; 0 for ever
    int value = 0;     // seconds, or the code of a refusal
  };

  void ChangeTown(const std::string& player, const std::function<void(int userId)>& change);
  void Order(const httplib::Request& request);
  std::optional<Trouble> Find(const Batch& batch);
  static void Refuse(Batch& batch, const Trouble& trouble);

  World& world_;
  std::mutex& oneByOne_;
  std::mutex ordering_;
  std::vector<Trouble> troubles_;
  std::atomic<int> ends_ = 0;  // how often all trouble was over; nobody is held back longer than that
  std::mt19937 chance_;        // the same in each run, but not after each start
};
