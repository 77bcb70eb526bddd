/*
 * Walks a customer back along the reversed shop path, fades it out and reports that it has left.
 */
#include "customers/NPCLeaveTownState.h"

#include <algorithm>

#include "customers/NPCCtrller2.h"
#include "customers/NPCManager2.h"

Routine NPCLeaveTownState::Run(std::optional<Grid>)
{
  const Ref<NPCCtrller2> npc = npcCtrller;
  if (npc->buyInfo() && !npc->ownGoods()) NPCManager2::Instance()->GiveBackBuyGoods(npc);
  npc->UpdateWalkState();
  std::vector<Grid> way = npc->listShopPath();
  std::reverse(way.begin(), way.end());
  // The first cell gives way to the customer's own, so the walk starts where it stands.
  if (!way.empty() && npc->currentGrid()) way.front() = *npc->currentGrid();
  co_await WalkThroughTown(way, {this, &NPCLeaveTownState::OnChangeGrid});
  co_await npc->Fade(false);
  npc->LeaveTown();  // also when there was no way out
}

void NPCLeaveTownState::OnChangeGrid(const Grid& from, const Grid& to)
{
  constexpr int near = 3;
  const Grid& door = npcCtrller->outdoorOpenPos();
  const int distance = std::abs(to.X() - door.X()) + std::abs(to.Y() - door.Y());
  // The distance closes the door even if the walk never steps off the door cell.
  if (from == door || distance > near) npcCtrller->CloseDoor();
}
