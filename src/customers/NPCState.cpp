#include "customers/NPCState.h"

#include "customers/NPCCtrller2.h"
#include "customers/NPCTownWays.h"

NPCState::NPCState(int state, NPCCtrller2* npc) : npcCtrller(npc), m_PathCtrller(npc), m_State(state)
{
  m_PathCtrller.reachRoutineCallback = {this, &NPCState::_OnReachRoutine};
}

void NPCState::OnEnter(int, const std::optional<Grid>& startGrid)
{
  if (!npcCtrller) return;  // made by a script
  run_ = Run(startGrid);
  npcCtrller->StartRoutine(run_);
}

void NPCState::OnLeave(int)
{
  m_PathCtrller.Stop();
  if (npcCtrller) npcCtrller->StopRoutine(run_);
}

Routine NPCState::WalkThroughTown(std::vector<Grid> way, NPCPathCtrller::ChangeGrid changeGridCallback)
{
  // When something is put in the way, look for another way, until there is none.
  while (!way.empty()) {
    const auto question = NPCTownWays::Instance()->Ask(way);
    co_await NPCTownWays::Answer(question);
    if (question->way.empty()) co_return;
    m_PathCtrller.SetRoutines(question->way);
    co_await m_PathCtrller.RunCoroutine(true, changeGridCallback, false);
    if (m_PathCtrller.hasArrived()) co_return;
    const bool isStuck = way.front() == *npcCtrller->currentGrid();
    way = {*npcCtrller->currentGrid(), way.back()};
    if (isStuck) co_await npcCtrller->IdleCoroutine(false);  // wait, as the thing in the way may be removed
  }
}

void NPCState::_OnReachRoutine(const Grid&, Vec3 dir)
{
  if (dir.xy().length() > 0) npcCtrller->RotateByDir(dir);
}
