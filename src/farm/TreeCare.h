#pragma once

#include "farm/TreeProxy.h"
#include "platform/base/Delegate.h"

// What players do with fruit trees: books, map and server together.
struct TreeCare {
  // Takes the ripe fruit; false when there is no room for it.
  static bool Pick(const TreeInfoPtr& tree);
  // Makes it ripe now, for as many gems as the player saw.
  static void Hurry(const TreeInfoPtr& tree, int cost);
  // Of a withered one: takes it away for an axe and leaves wood; asks friends for water.
  static void Fell(const TreeInfoPtr& tree);
  static void AskForWater(const TreeInfoPtr& tree);
  // In the town that is visited.
  static void WaterOfFriend(const TreeInfoPtr& tree, const Delegate<void()>& answered);
};
