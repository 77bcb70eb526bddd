#pragma once

#include "customers/NPCPathFinder.h"
#include "customers/NPCState.h"

struct FlowerShopThingInfo;

// In the flower shop: from place to place until his time is over or he has bought something, and out again.
class NPCShoppingState : public NPCState {
 public:
  explicit NPCShoppingState(NPCCtrller2* npc) : NPCState(NPCStateType::Shopping, npc) {}

 protected:
  Routine Run(std::optional<Grid> startGrid) override;

 private:
  enum class Result { Arrived, Missed, NoWay };

  Routine _EnterShopWalk();
  Routine _Look();  // once round the shop
  Routine _Walk(std::optional<Grid> goal);
  Routine _BuyFlower();
  Routine _ExitShop();
  Routine WalkToDoor();

  bool _GetCurrentMapData();
  std::optional<Grid> _GetNextPoint(bool canBuyGoods);
  std::optional<Grid> StandGrid() const;  // where the stand of his purchase is now
  void OnEnterGrid(const Grid& from, const Grid& to);
  void OnExitGrid(const Grid& from, const Grid& to);

  std::shared_ptr<FlowerShopThingInfo> shop_;  // as it was at the last look
  NPCWalkMap m_MapDataCache;
  NPCPathFinder m_PathFinder;
  Result result_ = Result::Missed;  // of the last walk
  bool hasBought_ = false, mayLeave_ = true;
};
