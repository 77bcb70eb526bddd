#pragma once

#include <map>
#include <memory>

#include "items/goods/EntityData.h"

class FunctionalBuildingOrderInfo;
class TreeInfo;

// Counts what the player owns, what grows or is being made, and what is needed for the orders of the board,
// Clara, the trains and the travels.
//   Supplies supplies;
//   supplies.Look();
//   if (supplies.Missing(biscuit) > 0) ...
class Supplies {
 public:
  void Look();  // counts everything again

  int Missing(int item) const;  // including materials for recipes, and seeds
  int Spare(int item) const;    // not needed for orders or as seeds
  int Coming(int item) const { return Of(coming_, item); }

  static int Owned(int item);
  static int RoomFor(int item);  // free space in its depot
  static bool IsFlower(int item);
  static bool CanFill(const EntityList& asked);       // without the last flower of a kind, which is the seed
  static bool CanGetWater(const TreeInfo& withered);  // from friends; otherwise it must be felled
  static std::shared_ptr<FunctionalBuildingOrderInfo> WishOfCafe(int cafe);  // none when there is no order

 private:
  static int Of(const std::map<int, int>& counts, int item);
  void Want(int item, int count, int depth = 0);
  void WantMaterials(int item, int count, int depth);
  void LookForOrders();
  void LookForJourneys();
  void LookForTrees();

  std::map<int, int> wanted_, coming_;
};
