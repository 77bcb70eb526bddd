#pragma once

#include <optional>

#include "customers/NPCPathCtrller.h"
#include "platform/base/Ref.h"
#include "platform/base/Routine.h"

class NPCStateCtrller;

struct NPCStateType {
  static constexpr int Enter = 0, Shopping = 1, Leave = 2;
};

// One part of a person's visit. Most states do their work in one routine, which runs on the person and walks
// with the state's own `m_PathCtrller`.
class NPCState {
 public:
  NPCState(int state, NPCCtrller2* npc);
  virtual ~NPCState() = default;

  int state() const { return m_State; }
  NPCStateCtrller* stateCtrller = nullptr;

  virtual void OnEnter(int prevState, const std::optional<Grid>& startGrid);
  virtual void OnUpdate() {}
  virtual void OnLeave(int newState);

 protected:
  virtual Routine Run(std::optional<Grid> startGrid) = 0;
  // Walks through the town past all points of `way`. Without a way it does nothing. `m_PathCtrller` tells
  // whether the person has arrived.
  Routine WalkThroughTown(std::vector<Grid> way, NPCPathCtrller::ChangeGrid changeGridCallback);
  void _OnReachRoutine(const Grid& pathPoint, Vec3 dir);

  NPCCtrller2* const npcCtrller;  // the owner of its states
  NPCPathCtrller m_PathCtrller;

 private:
  const int m_State;
  Routine run_;
};
