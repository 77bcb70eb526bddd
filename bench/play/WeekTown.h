#pragma once

#include "tests/TestFolder.h"
#include "tests/play/game/Game.h"

// Bloomfield at the end of a player's first week, on an ordinary screen and with the machine's own clock.
// Workshops are at work, a train is at the station, sixty people are walking, and the main screen and the
// letters are shown.
class WeekTown {
 public:
  WeekTown();
  static void Fill();    // replaces the people who have left
  static void Empty();   // removes all people, and no new ones come
  static int Working();  // the number of workshops at work

 private:
  const TestFolder folder_;
  const Server server_{folder_ / "towns"};
  Game game_{server_, folder_ / "robin"};
};
