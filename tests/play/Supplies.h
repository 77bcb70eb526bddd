#pragma once

#include <map>
#include <memory>

class FunctionalBuildingOrderInfo;

// What somebody owns, what grows or is being made, and what others wait for: letters, Clara, trains, and the
// people on a journey.
//   Supplies supplies;
//   supplies.Look();
//   if (supplies.Missing(biscuit) > 0) ...
class Supplies {
 public:
  void Look();  // counts all of it anew

  int Missing(int item) const;  // of what is waited for, also by way of recipes, and of seeds
  int Spare(int item) const;    // that nobody waits for, and no seed is lost with
  int Coming(int item) const { return Of(coming_, item); }

  static int Owned(int item);
  static int RoomFor(int item);  // in its depot
  static bool IsFlower(int item);
  static std::shared_ptr<FunctionalBuildingOrderInfo> WishOfCafe(int cafe);  // none while there is none

 private:
  static int Of(const std::map<int, int>& counts, int item);
  void Want(int item, int count, int depth = 0);
  void WantMaterials(int item, int count, int depth);
  void LookForOrders();
  void LookForJourneys();

  std::map<int, int> wanted_, coming_;
};
