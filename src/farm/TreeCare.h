#pragma once

#include "farm/TreeProxy.h"

// What players do with fruit trees: books, map and server together.
struct TreeCare {
  // Takes the ripe fruit; false when there is no room for it.
  static bool Pick(const TreeInfoPtr& tree);
  // Makes it ripe now, for as many gems as the player saw.
  static void Hurry(const TreeInfoPtr& tree, int cost);
};
