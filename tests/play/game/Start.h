#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/grid/Grid.h"
#include "platform/base/Json.h"

// The start of a town in a play. It is the town of a new player with these changes.
//   game.LogIn("Robin", {.level = 12, .items = {{40010001, 50}}, .things = {{28160001, {60, 50}}}});
struct Start {
  struct Thing {
    int id = 0;
    Grid cell;       // if empty, a free cell
    int facing = 3;  // west, like most buildings
  };
  int level = 1;
  int almostLevel = 0;  // the experience is almost enough for this level; 0 if it is only enough for `level`
  int missing = 1;      // how much experience is missing for `almostLevel`
  std::map<int, int> items;  // numbers of items and currencies
  std::vector<Thing> things;
  std::vector<int> blocks;  // pieces of open land
  std::string rows;         // other rows of a town sheet: "crop\t40010001\t48\t54"
  Json records;             // parts of "game.init"
};
