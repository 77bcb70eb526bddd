#pragma once

#include "customers/NPCState.h"

// Walks along the road to the door of the flower shop.
class NPCEnterTownState : public NPCState {
 public:
  explicit NPCEnterTownState(NPCCtrller2* npc) : NPCState(NPCStateType::Enter, npc) {}

  // The rest of a way for a person who starts in the middle of it, on one of its cells or beside it.
  static std::vector<Grid> RestOfWay(const std::vector<Grid>& way, const Grid& start);

 protected:
  Routine Run(std::optional<Grid> startGrid) override;

 private:
  void OnChangeGrid(const Grid& from, const Grid& to);
};
