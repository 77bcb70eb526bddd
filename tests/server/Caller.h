#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "platform/base/Json.h"
#include "tests/TestFolder.h"
#include "tests/play/game/Server.h"
#include "tests/play/game/Start.h"

// Plays the game's part for the practice server: it logs in and sends calls.
//   Caller ann(server_, "Ann");
//   const Json town = ann.Do("game.init");
//   EXPECT_EQ(ann.Refusal("item.buy", {bed, 100}), notEnough);
// In the tests of `tests/play` it is the second player: `Caller ben(server, "Ben", {.level = 9});`
class Caller {
 public:
  using Parameters = std::vector<Json>;  // without the first one, which is always the caller
  static constexpr int notPossible = 20001, notEnough = 30105;
  static constexpr int gems = 10000001, coins = 11000001, medals = 18000001;

  Caller(const Server& server, const std::string& name);
  // Begins the player's town anew with `start`.
  Caller(const Server& server, const std::string& name, const Start& start);

  Json Do(const std::string& name, Parameters parameters = {});      // the answer of a call that must succeed
  int Refusal(const std::string& name, Parameters parameters = {});  // its error code; 0 when it succeeds
  int Status(const std::string& name, Parameters parameters = {});   // the `GuildStatus` in the answer
  int CreateGuild(const std::string& name);                          // returns its id; everybody can join it
  int FindGuild(const std::string& name);
  Json Town() { return Do("game.init"); }
  int Owned(int thing);  // as the server tells it after a new login

  // Gives the player the largest cellar for flowers. The game gets it at its next login.
  static void EnlargeCellar(const Server& server, const std::string& name);

  // The whole reply of the server. `Ask` sends one call, `Repeat` sends one with the number of the call
  // before, and `Send` sends any calls.
  Json Ask(const std::string& name, Parameters parameters = {});
  Json Repeat(const std::string& name, Parameters parameters = {}) const;
  Json Send(const std::vector<Json>& calls) const;
  static Json Call(const std::string& name, const Parameters& parameters);

  int userId = 0, number = 0;
  std::string token;

 private:
  const Server& server_;
};

// The base for the tests of each feature's answers.
class AnswersTest : public testing::Test {
 protected:
  int now() const { return static_cast<int>(server_.time()); }
  // Sows a tulip in an empty bed, and waits until it is ripe.
  void GrowTulip(Caller& caller, const std::string& bed) const;
  // Changes the saved world with an SQL statement, as if it was damaged or older. Returns how many rows have
  // changed.
  int Edit(const std::string& statement) const;

  const TestFolder folder_;
  Server server_{folder_.path()};
  Caller ann_{server_, "Ann"};
};
