#pragma once

#include <optional>

#include "customers/NPCPathCtrller.h"
#include "platform/base/Ref.h"
#include "platform/base/Routine.h"

class NPCStateCtrller;

struct NPCStateType {
  static constexpr int Enter = 0, Shopping = 1, Leave = 2;
};

// A part of somebody's visit. Most do their work in one routine, which runs on the person and walks it with
// the state's own `m_PathCtrller`.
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
  // Past all points of a way through the open town, unless there is none; `m_PathCtrller` tells.
  Routine WalkThroughTown(std::vector<Grid> way, NPCPathCtrller::ChangeGrid changeGridCallback);
  void _OnReachRoutine(const Grid& pathPoint, Vec3 dir);

  NPCCtrller2* const npcCtrller;  // which owns its states
  NPCPathCtrller m_PathCtrller;

 private:
  const int m_State;
  Routine run_;
};
