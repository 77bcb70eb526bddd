/*
 * Ends a visit: the routine starts from the customer's current cell and ignores the one it is
 * given.
 */
#pragma once

#include "customers/NPCState.h"

// Walks home on the same way.
class NPCLeaveTownState : public NPCState {
 public:
  explicit NPCLeaveTownState(NPCCtrller2* npc) : NPCState(NPCStateType::Leave, npc) {}

 protected:
  Routine Run(std::optional<Grid> startGrid) override;

 private:
  void OnChangeGrid(const Grid& from, const Grid& to);
};
