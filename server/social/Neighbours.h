#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/base/Json.h"
#include "platform/base/Macros.h"
#include "server/core/World.h"

// A neighbour's town, and the time since the feature's last step there.
struct Neighbour {
  World& world;
  const int userId;
  const int from, until;  // Unix seconds, without `from` and with `until`

  const TownSheet& sheet() const { return world.SheetOf(userId); }
  // Whether this time is part of the step.
  bool Reaches(int moment) const { return from < moment && moment <= until; }
  // The town, for changes. Its money and goods are filled up first, as neighbours earn hardly anything.
  Town& town() const;

  // Makes a call as a player's game would, after the feature's step has ended. During the call the server's
  // clock shows `moment`. If the call is refused, nothing is changed, and it isn't made again.
  //   neighbour.Do(wish.moment, "tree.helpRevive", {wish.owner, "64x66", 3});
  void Do(int moment, const std::string& call, std::vector<Json> parameters);
  // The same for parameters that depend on what others have done before `moment`. `choose` runs at that time.
  // If it returns none, the call isn't made.
  using Choice = std::function<std::optional<std::vector<Json>>()>;
  void DoChosen(int moment, const std::string& call, Choice choose);

  struct Act {
    int userId = 0, moment = 0;
    std::string call;
    Choice choose;
  };
  std::vector<Act> acts;
};

// What neighbours do in a feature. Nothing runs between the calls of players. So the steps run before the
// next calls are answered, at most once a minute, for each town.
//   void Trade(Neighbour& neighbour) { ... }
//   REGISTER NeighbourLife{"trade", Trade};
// Each town's step is saved completely or, when it throws, not at all.
struct NeighbourLife {
  using Step = std::function<void(Neighbour&)>;

  // Don't change a feature's name: the time of its last step is stored under it.
  NeighbourLife(const std::string& name, Step step);
  static void CatchUp(World& world);
};
