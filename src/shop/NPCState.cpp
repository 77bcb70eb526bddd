/*
 * Runs a customer's state as a routine: OnEnter starts it, and OnLeave stops the walk and then the
 * routine. During the walk, the customer is turned towards its direction.
 */
#include "shop/NPCState.h"

#include "shop/NPCCtrller2.h"

NPCState::NPCState(int state, NPCCtrller2* npc) : npcCtrller(npc), m_PathCtrller(npc), m_State(state)
{
  m_PathCtrller.reachRoutineCallback = {this, &NPCState::_OnReachRoutine};
}

void NPCState::OnEnter(int, const std::optional<Grid>& startGrid)
{
  run_ = Run(startGrid);
  npcCtrller->StartRoutine(run_);
}

void NPCState::OnLeave(int)
{
  m_PathCtrller.Stop();
  npcCtrller->StopRoutine(run_);
}

void NPCState::_OnReachRoutine(const Grid&, Vec3 dir)
{
  // Without a direction along the ground plane's two axes, the customer keeps facing as before.
  if (dir.xy().length() > 0) npcCtrller->RotateByDir(dir);
}
