/*
 * Builds small structs with constant or preset values out of macros, next to one that is written
 * out.
 */
#pragma once

// Classes that macros declare. `MacrosTest` reaches them from scripts.

#define COSTS(coins) static constexpr int price = coins;
// `COSTS` is expanded where `TOOL` is used, so it must stay defined until the last tool. `Spade`
// gets the price 7.
#define TOOL(name, coins)                                            \
  struct name {                                                      \
    COSTS(coins) static constexpr const char* label = "`" #name "`"; \
  };
TOOL(Spade, 7)
TOOL(Rake, 5)
#undef COSTS
#undef TOOL

struct Bucket {
  int litres = 10;
};

// Joins the names: `Tulip` becomes `TulipSeeds` with 12 left.
#define SEEDS(name, count) \
  struct name##Seeds {     \
    int left = count;      \
  };
SEEDS(Tulip, 12)
#undef SEEDS
