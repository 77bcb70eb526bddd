#pragma once

#include "tests/TestFolder.h"
#include "tests/play/Game.h"

// Bloomfield at the end of somebody's first week, on an ordinary screen and by the machine's clock: workshops
// at work, a train at the station, sixty people on their ways, the main screen and the letters.
class WeekTown {
 public:
  WeekTown();
  static void Fill();    // who has left is followed by somebody else
  static void Empty();   // nobody is about, nor comes
  static int Working();  // workshops

 private:
  const TestFolder folder_;
  const Server server_{folder_ / "towns"};
  Game game_{server_, folder_ / "june"};
};
