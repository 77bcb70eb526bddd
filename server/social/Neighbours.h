#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/base/Json.h"
#include "server/core/World.h"

// A neighbour's town, and the time that has passed there since it was last looked after.
struct Neighbour {
  World& world;
  const int userId;
  const int from, until;  // Unix seconds: after `from`, up to and with `until`

  const TownSheet& sheet() const { return world.SheetOf(userId); }
  // Whether this moment lies in that time.
  bool Reaches(int moment) const { return from < moment && moment <= until; }
  // To be changed. Its money and its goods are filled up first, as neighbours hardly earn any.
  Town& town() const;

  // Makes a call, as a game would, when the feature's step has ended. The server's clock then shows the given
  // moment. A call that is refused is undone by itself and isn't made again.
  //   neighbour.Do(wish.moment, "tree.helpRevive", {wish.owner, "64x66", 3});
  void Do(int moment, const std::string& call, std::vector<Json> parameters);

  struct Act {
    int userId = 0, moment = 0;
    std::string call;
    Json parameters;
  };
  std::vector<Act> acts;
};

// What a feature lets the neighbours do. Nothing runs between the calls of players, so it is worked out
// before the next batch is answered, at most once a minute, for one town after the other.
//   void Trade(Neighbour& neighbour) { ... }
//   const NeighbourLife trade{"trade", Trade};
// Each town's step is kept as a whole or, when it throws, not at all.
struct NeighbourLife {
  using Step = std::function<void(Neighbour&)>;

  // The name must stay the same, as the time of the last step is kept under it.
  NeighbourLife(const std::string& name, Step step);
  static void CatchUp(World& world);
};
