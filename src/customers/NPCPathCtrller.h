#pragma once

#include <vector>

#include "core/Grid.h"
#include "customers/NPCConfigData.h"
#include "platform/base/Delegate.h"
#include "platform/base/Routine.h"

class NPCCtrller2;

// Walks somebody along cells, straight from one to the next. It stops before what stands in the way, and in
// the flower shop for a purchase that comes up; he may then look for another way.
class NPCPathCtrller {
 public:
  using ChangeGrid = Delegate<void(const Grid& from, const Grid& to)>;
  // At the start of each stretch, with the way to go; at the end with none.
  Delegate<void(const Grid& pathPoint, Vec3 dir)> reachRoutineCallback;

  explicit NPCPathCtrller(NPCCtrller2* npc) : m_NPCCtrller(npc) {}

  void SetRoutines(std::vector<Grid> routines) { m_ListRoutines = std::move(routines); }
  // To wait for. He counts as standing on the first cell already, unless `moveToBeginImmediate` is false.
  Routine RunCoroutine(bool moveToBeginImmediate, ChangeGrid changeGridCallback = {},
                       bool canBreakByBuyInfo = true);
  void Stop()
  {
    run_++;
    hasArrived_ = false;
  }
  bool hasArrived() const { return hasArrived_; }  // at the end of the last walk

 private:
  bool Walk(float seconds);  // false when it is over
  void Turn();
  void NoticePurchase();
  bool MoveTo(Vec2 place);
  Grid CellAt(Vec2 place) const;
  void LeaveBlockedCell(const Grid& cell) const;
  static bool IsBlocked(const Grid& cell);

  NPCCtrller2* const m_NPCCtrller;  // which owns it
  std::vector<Grid> m_ListRoutines;
  size_t m_CurrRoutineIdx = 0;
  ChangeGrid m_ChangeGridCallback;
  Grid m_LastGrid;
  NPCBuyInfoPtr buyAtStart_;
  bool m_CanBreakByBuyInfo = true, isBroken_ = false;
  bool wasPaused_ = false, hasArrived_ = false;
  int run_ = 0;  // another one for each walk
};
