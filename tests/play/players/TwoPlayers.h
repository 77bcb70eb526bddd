#pragma once

#include "tests/play/players/Errands.h"

// Robin and Ben on the same server. While Robin plays, Ben sends calls: he buys from her shelves, waters her
// trees, and writes to her. Then he plays for some minutes too. At the end of each one's time the data of the
// game is compared with the server's.
//   server.Begin("Robin", {}), server.Begin("Ben", {});
//   TwoPlayers two(server, game);
//   two.Live(50 * 60, 6 * 60);
class TwoPlayers {
 public:
  // `begin` is called every few minutes. It can cause errors of the connection.
  TwoPlayers(
      Server& server, Game& game, std::function<void()> begin = [] {});

  // They play for so many seconds.
  void Live(double robin, double ben);

  int level = 1, experience = 0;  // of Robin
  std::string Report() const { return robin_.Report() + ben_.Report(); }

 private:
  void Spend(const std::string& name, Florist& player, Errands& errands, double seconds);
  void Meet();
  void ShareGuild();
  void LiftBen();

  Server& server_;
  Game& game_;
  const std::function<void()> begin_;
  const int idOfRobin_, idOfBen_;
  Florist robin_{game_}, ben_{game_, "Ben"};
  Errands errandsOfRobin_{game_, robin_, idOfBen_}, errandsOfBen_{game_, ben_, idOfRobin_};
};
