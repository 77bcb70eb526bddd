/*
 * Walks a customer back along the way it came to the shop and then lets it leave town. If the walk
 * is cut short, a new way is asked for from the cell where the customer stands, until it arrives
 * or no way is left. During the walk, OnChangeGrid closes the shop door behind it.
 */
#include "shop/NPCLeaveTownState.h"

#include <algorithm>

#include "shop/NPCCtrller2.h"
#include "shop/NPCManager2.h"
#include "shop/NPCTownWays.h"

Routine NPCLeaveTownState::Run(std::optional<Grid>)
{
  const Ref<NPCCtrller2> npc = npcCtrller;
  if (npc->buyInfo() && !npc->ownGoods()) NPCManager2::Instance()->GiveBackBuyGoods(npc);
  npc->UpdateWalkState();
  std::vector<Grid> way = npc->listShopPath();
  std::reverse(way.begin(), way.end());
  // The customer may not stand where the old way ended, so the walk starts from its real cell.
  if (!way.empty() && npc->currentGrid()) way.front() = *npc->currentGrid();
  while (!way.empty()) {
    const auto question = NPCTownWays::Instance()->Ask(way);
    co_await NPCTownWays::Answer(question);
    if (question->way.empty()) break;  // nobody waits for ever behind a fence
    m_PathCtrller.SetRoutines(question->way);
    co_await m_PathCtrller.RunCoroutine(true, {this, &NPCLeaveTownState::OnChangeGrid}, false);
    if (m_PathCtrller.hasArrived()) break;
    // No cell was gained in this round. The pause below keeps the loop from asking again at once.
    const bool isStuck = way.front() == *npc->currentGrid();
    way = {*npc->currentGrid(), way.back()};
    if (isStuck) co_await npc->IdleCoroutine(false);  // it may go away
  }
  npc->LeaveTown();
}

void NPCLeaveTownState::OnChangeGrid(const Grid& from, const Grid& to)
{
  constexpr int near = 3;
  const Grid& door = npcCtrller->outdoorOpenPos();
  // Counted in steps along the axes: with the door at (5,5), reaching (7,6) is 3 and still near,
  // while (8,6) is 4 and closes it.
  const int distance = std::abs(to.X() - door.X()) + std::abs(to.Y() - door.Y());
  if (from == door || distance > near) npcCtrller->CloseDoor();
}
