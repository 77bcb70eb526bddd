#pragma once

#include <memory>
#include <string>

#include "core/grid/Grid.h"
#include "net/GameInitAck.h"
#include "net/records/town.h"
#include "tests/config/GameData.h"

// A small town for a test, with items and buildings:
//   TestTown town;
//   town.Own(40010001, 3);
//   town.Place(24010001, {10, 10});
//   town.Enter();
// Its requests are never sent.
class TestTown {
 public:
  GameData tables;
  GameInitAck ack;

  TestTown();
  ~TestTown();

  void Own(int itemDefId, int count);
  std::shared_ptr<Vo::Building> Place(int buildingDefId, const Grid& cell, int layer = 3);
  void Enter();
};
