#pragma once

#include "customers/NPCState.h"

// Along the road to the door of the flower shop.
class NPCEnterTownState : public NPCState {
 public:
  explicit NPCEnterTownState(NPCCtrller2* npc) : NPCState(NPCStateType::Enter, npc) {}

  // What is left of a way for somebody who begins in the middle, on a cell of it or beside it.
  static std::vector<Grid> RestOfWay(const std::vector<Grid>& way, const Grid& start);

 protected:
  Routine Run(std::optional<Grid> startGrid) override;

 private:
  void OnChangeGrid(const Grid& from, const Grid& to);
};
