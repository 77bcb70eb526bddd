#pragma once

#include "tests/play/players/Errands.h"

// June and Ben on the same server. While June plays, Ben sends calls: he buys from her shelves, waters her
// trees, and writes to her. Then he plays for some minutes too. At the end of each one's time the data of the
// game is compared with the server's.
//   server.Begin("June", {}), server.Begin("Ben", {});
//   TwoPlayers two(server, game);
//   two.Live(50 * 60, 6 * 60);
class TwoPlayers {
 public:
  // `begin` is called every few minutes. It can cause errors of the connection.
  TwoPlayers(
      Server& server, Game& game, std::function<void()> begin = [] {});

  // They play for so many seconds.
  void Live(double june, double ben);

  int level = 1, experience = 0;  // of June
  std::string Report() const { return june_.Report() + ben_.Report(); }

 private:
  void Spend(const std::string& name, Florist& player, Errands& errands, double seconds);
  void Meet();
  void ShareGuild();
  void LiftBen();

  Server& server_;
  Game& game_;
  const std::function<void()> begin_;
  const int idOfJune_, idOfBen_;
  Florist june_{game_}, ben_{game_, "Ben"};
  Errands errandsOfJune_{game_, june_, idOfBen_}, errandsOfBen_{game_, ben_, idOfJune_};
};
