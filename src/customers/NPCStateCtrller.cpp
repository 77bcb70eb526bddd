/*
 * Keeps the registered states by number and runs one of them at a time. Start and NextState both
 * go through ChangeToState, which leaves the old state before it enters the new one. Update
 * reaches the current state only between Start and Stop.
 */
#include "customers/NPCStateCtrller.h"

void NPCStateCtrller::RegisterState(std::shared_ptr<NPCState> state)
{
  if (!state) return;
  state->stateCtrller = this;
  m_DicState[state->state()] = std::move(state);
}

void NPCStateCtrller::UnregisterAllState()
{
  m_DicState.clear();
  m_DicStateChanger.clear();
}

void NPCStateCtrller::Start(int state, const std::optional<Grid>& startGrid)
{
  Stop();
  m_IsRunning = true;
  currState_ = None;
  ChangeToState(state, startGrid);
}

void NPCStateCtrller::Stop()
{
  if (NPCState* current = currState()) current->OnLeave(None);
  m_IsRunning = false;
}

void NPCStateCtrller::Update()
{
  NPCState* current = m_IsRunning ? currState() : nullptr;
  if (current) current->OnUpdate();
}

void NPCStateCtrller::ChangeToState(int state, const std::optional<Grid>& startGrid)
{
  // Kept here because `currState_` already holds the new state when `OnEnter` gets the previous
  // one.
  const int from = currState_;
  const auto link = m_DicStateChanger.find(from);
  // With a link from 0 to 1, None asked for in state 0 becomes 1. Without a link it stays None,
  // and no state is current afterwards.
  if (state == None && link != m_DicStateChanger.end()) state = link->second;
  if (NPCState* last = _GetNPCState(from)) last->OnLeave(state);
  // Set this before `OnEnter`, as the new state may end at once.
  currState_ = _GetNPCState(state) ? state : None;
  if (NPCState* next = currState()) next->OnEnter(from, startGrid);
}

NPCState* NPCStateCtrller::_GetNPCState(int state) const
{
  const auto found = m_DicState.find(state);
  return found == m_DicState.end() ? nullptr : found->second.get();
}
