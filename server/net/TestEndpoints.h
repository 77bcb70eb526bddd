#pragma once

#include <functional>
#include <map>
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

// Functions for tests only: they make a new town with everything that a test needs, change its records, and
// disturb the connection between game and server.
class TestEndpoints {
 public:
  using Answer = std::function<std::string(const Batch&)>;

  TestEndpoints(World& world, std::mutex& oneByOne)
      : world_(world), oneByOne_(oneByOne), chance_(static_cast<unsigned>(world.now()))
  {
  }
  void Open(httplib::Server& server);

  // Answers a batch and disturbs it if a test has ordered that.
  void Pass(Batch batch, const Answer& answer, httplib::Response& response);

 private:
  struct Fault {
    std::string kind;  // "late", "lost", "garbled", "reworded", "doubled", "refused" or "killed"
    std::string call;  // disturbs only this call; "" for all
    double share = 1;  // for this part of the calls, from 0 to 1
    int times = 0;     // how many times; 0 for no limit
    int value = 0;     // seconds, or the code for "refused"
    std::string text;  // JSON for "reworded"
    bool hasHappened = false;
  };

  void ChangeTown(const std::string& player, const std::function<void(int userId)>& change);
  void Order(const httplib::Request& request);
  std::string End();  // ends all faults, and returns what has never happened
  std::optional<Fault> Find(const Batch& batch);
  static void Refuse(Batch& batch, const Fault& fault);
  static std::string Reword(const std::string& answer, const Batch& batch, const Fault& fault);
  void HoldUntil(int moment);
  int CountHeld();

  World& world_;
  std::mutex& oneByOne_;
  std::mutex ordering_;
  std::vector<Fault> faults_;
  // The delayed answers: the times at which they are sent, by their connections.
  std::map<int, int> held_;
  std::mt19937 chance_;  // the same in each test run, but different after a restart
};
