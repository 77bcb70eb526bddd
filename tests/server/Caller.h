#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "platform/base/Json.h"
#include "tests/TestFolder.h"
#include "tests/play/Server.h"
#include "tests/play/Start.h"

// A game as far as the practice server can tell: it logs in and sends calls.
//   Caller ann(server_, "Ann");
//   const Json town = ann.Do("game.init");
//   EXPECT_EQ(ann.Refusal("item.buy", {bed, 100}), notEnough);
// In a play it is the second player: `Caller ben(server, "Ben", {.level = 9});`
class Caller {
 public:
  using Parameters = std::vector<Json>;  // after the first, which is the caller
  static constexpr int notPossible = 20001, notEnough = 30105;
  static constexpr int gems = 10000001, coins = 11000001;

  Caller(const Server& server, const std::string& name);
  // In a town that begins anew, as in a play.
  Caller(const Server& server, const std::string& name, const Start& start);

  Json Do(const std::string& name, Parameters parameters = {});      // the answer of a call that must succeed
  int Refusal(const std::string& name, Parameters parameters = {});  // its code; 0 when it succeeds
  Json Town() { return Do("game.init"); }
  int Owned(int thing);  // as a new login would tell

  // The whole reply to a batch of one, to the batch before sent again, and to whatever else.
  Json Ask(const std::string& name, Parameters parameters = {});
  Json Repeat(const std::string& name, Parameters parameters = {}) const;
  Json Send(const std::vector<Json>& calls) const;
  static Json Call(const std::string& name, const Parameters& parameters);

  int userId = 0, number = 0;
  std::string token;

 private:
  const Server& server_;
};

// For the tests of a feature's answers, each in a file of its own.
class AnswersTest : public testing::Test {
 protected:
  int now() const { return static_cast<int>(server_.time()); }

  const TestFolder folder_;
  Server server_{folder_.path()};
  Caller ann_{server_, "Ann"};
};
