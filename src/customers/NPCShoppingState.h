#pragma once

#include "customers/NPCPathFinder.h"
#include "customers/NPCState.h"

struct FlowerShopThingInfo;

// Walks around in the flower shop until the time is over or the customer has bought something, then leaves
// the shop.
class NPCShoppingState : public NPCState {
 public:
  explicit NPCShoppingState(NPCCtrller2* npc) : NPCState(NPCStateType::Shopping, npc) {}

 protected:
  Routine Run(std::optional<Grid> startGrid) override;

 private:
  enum class Result { Arrived, Missed, NoWay };

  Routine _EnterShopWalk();
  Routine Look();  // walks to one place or two, and buys if there is something
  Routine _Walk(std::optional<Grid> goal);
  Routine _BuyFlower();
  Routine _ExitShop();
  Routine WalkToDoor();

  bool _GetCurrentMapData();
  std::vector<Grid> m_ValidGridsCache() const;  // only for scripts: where people can walk in the shop
  std::optional<Grid> _GetNextPoint(bool canBuyGoods);
  std::optional<Grid> StandGrid() const;  // where the stand for the purchase is now
  void OnEnterGrid(const Grid& from, const Grid& to);
  void OnExitGrid(const Grid& from, const Grid& to);

  std::shared_ptr<FlowerShopThingInfo> shop_;  // read again at each `Look`
  NPCWalkMap m_MapDataCache;
  NPCPathFinder m_PathFinder;
  Result result_ = Result::Missed;  // the result of the last walk
  bool hasBought_ = false, mayLeave_ = true;
};
