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
  World(const std::string& package, const std::string& towns, const std::string& folder);

  const GameData data;
  Store store;

  // Unix seconds. Tests move them on.
  int now() const;
  void Advance(int seconds);

  // None for somebody who doesn't exist. `Change` is for towns that the caller will alter.
  const Town* Look(int userId);
  Town* Change(int userId);
  Town& Found(int userId);  // of a new player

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
  int lead_;
};
