#pragma once

#include <vector>

#include "core/grid/Grid.h"
#include "customers/NPCConfigData.h"
#include "platform/base/Delegate.h"
#include "platform/base/Routine.h"

class NPCCtrller2;

// Walks a person along a list of cells, in straight lines. The person stops when something is in the way, and
// in the flower shop also when there is something to buy. Then the state may look for another way.
class NPCPathCtrller {
 public:
  using ChangeGrid = Delegate<void(const Grid& from, const Grid& to)>;
  // Called at the start of each part of the way with its direction, and at the end with none.
  Delegate<void(const Grid& pathPoint, Vec3 dir)> reachRoutineCallback;

  explicit NPCPathCtrller(NPCCtrller2* npc) : m_NPCCtrller(npc) {}

  void SetRoutines(std::vector<Grid> routines) { m_ListRoutines = std::move(routines); }
  // Wait for this routine. The person counts as standing on the first cell, unless `moveToBeginImmediate` is
  // false.
  Routine RunCoroutine(bool moveToBeginImmediate, ChangeGrid changeGridCallback = {},
                       bool canBreakByBuyInfo = true);
  void Stop()
  {
    run_++;
    hasArrived_ = false;
  }
  bool hasArrived() const { return hasArrived_; }  // whether the last walk reached its end

 private:
  bool Walk(float seconds);  // false when the walk is over
  void Turn();
  void NoticePurchase();
  bool MoveTo(Vec2 place);
  Grid CellAt(Vec2 place) const;
  void LeaveBlockedCell(const Grid& cell) const;
  static bool IsBlocked(const Grid& cell);

  NPCCtrller2* const m_NPCCtrller;  // the owner of this object
  std::vector<Grid> m_ListRoutines;
  size_t m_CurrRoutineIdx = 0;
  ChangeGrid m_ChangeGridCallback;
  Grid m_LastGrid;
  NPCBuyInfoPtr buyAtStart_;
  bool m_CanBreakByBuyInfo = true, isBroken_ = false;
  bool wasPaused_ = false, hasArrived_ = false;
  int run_ = 0;  // number of the walk; a new walk ends the old one
};
