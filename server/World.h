#pragma once

#include <map>
#include <memory>
#include <string>

#include "server/GameData.h"
#include "server/Store.h"
#include "server/Town.h"
#include "server/TownSheet.h"

// All towns of the practice world, those of players and those of the neighbours, and its clock.
class World {
 public:
  // The clock is a file for tests, which write the time into it; without one it is the time of this machine.
  World(const std::string& package, const std::string& towns, const std::string& folder,
        std::string clock = "");

  const GameData data;
  Store store;

  int now() const;  // Unix seconds

  // None for somebody who doesn't exist. `Change` is for towns that the caller will alter.
  const Town* Look(int userId);
  Town* Change(int userId);
  // Of a new player, with these rows on top of the sheet for all.
  Town& Found(int userId, const std::string& rows = "");

  // Towns are held while a batch is answered. What has changed goes into the store with `Keep`; what hasn't
  // been kept is lost with `Forget`.
  void Keep();
  void Forget() { held_.clear(); }

 private:
  struct Held {
    std::unique_ptr<Town> town;
    bool isChanged = false;
  };
  void Introduce(Town& town) const;

  TownSheet start_;
  std::map<int, TownSheet> neighbours_;
  std::map<int, Held> held_;
  std::string clock_;
};
