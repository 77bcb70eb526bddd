#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Grid.h"
#include "platform/base/Json.h"

// How somebody's town begins in a play: as for every new player, with this on top.
//   game.LogIn("June", {.level = 12, .items = {{40010001, 50}}, .things = {{28160001, {60, 50}}}});
struct Start {
  struct Thing {
    int id = 0;
    Grid cell;       // without one it stands where there is room
    int facing = 3;  // west, as most
  };
  int level = 1;
  std::map<int, int> items;  // how many are owned, of currencies too
  std::vector<Thing> things;
  std::vector<int> blocks;  // of land that is open
  std::string rows;         // others as in a sheet of content/towns: "crop\t40010001\t48\t54"
  Json records;             // parts of "game.init"
};
