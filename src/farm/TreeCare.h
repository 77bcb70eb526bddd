#pragma once

#include "farm/TreeProxy.h"
#include "items/goods/EntityData.h"
#include "platform/base/Delegate.h"

// What players can do with fruit trees. Each function changes the town's data, the map and the server.
struct TreeCare {
  // Harvests the ripe fruit. False when there is no room for it.
  static bool Pick(const TreeInfoPtr& tree);
  // Makes the tree ripe now, for the number of gems that the player saw.
  static void Hurry(const TreeInfoPtr& tree, int cost);
  // Both are for a withered tree. `Fell` removes it with an axe, which is the cost, and gives wood.
  // `AskForWater` asks friends for help.
  static void Fell(const TreeInfoPtr& tree, const EntityData& cost);
  static void AskForWater(const TreeInfoPtr& tree);
  // Waters a tree in a friend's town.
  static void WaterOfFriend(const TreeInfoPtr& tree, const Delegate<void()>& answered);
};
