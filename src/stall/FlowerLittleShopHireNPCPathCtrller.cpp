/*
 * Moves an NPC in straight lines from cell to cell of a stored path, a step per frame, and reports
 * the last cell on arrival. SetNPC and SetPath have to come before Enter and Exit, which hand a
 * stored list to Begin. Begin replaces the running walk with a new Walk routine. Walk and
 * SetToWorkPosition both place the NPC through __SetNPCPosition, which also reports the cell under
 * the feet.
 */
#include "stall/FlowerLittleShopHireNPCPathCtrller.h"

#include <cmath>

#include "core/grid/MapMath.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "stall/FlowerLittleShopHireNPC.h"

REFLECT(FlowerLittleShopHireNPCPathCtrller, Component)

void FlowerLittleShopHireNPCPathCtrller::SetNPC(FlowerLittleShopHireNPC* hireNPC)
{
  m_HireNPC = Ref<FlowerLittleShopHireNPC>(hireNPC);
}

void FlowerLittleShopHireNPCPathCtrller::SetPath(EnterPath enterPath, ExitPath exitPath)
{
  m_EnterPath = std::move(enterPath);
  m_ExitPath = std::move(exitPath);
}

std::optional<Grid> FlowerLittleShopHireNPCPathCtrller::workingPoint() const
{
  // The working place is the first cell of the way out, so without an exit path SetToWorkPosition
  // does nothing.
  const auto& points = m_ExitPath.listPoint;
  return points.empty() ? std::nullopt : std::optional<Grid>(points.front());
}

void FlowerLittleShopHireNPCPathCtrller::SetToWorkPosition()
{
  if (const auto point = workingPoint()) __SetNPCPosition(point->Position());
}

void FlowerLittleShopHireNPCPathCtrller::Begin(const std::vector<Grid>& points, const Arrived& callback,
                                               float speed, bool isEnter)
{
  // Otherwise two routines would move the same NPC.
  StopRoutine(m_WalkEnumerator);
  m_WalkEnumerator = Walk(points, callback, speed, isEnter);
  StartRoutine(m_WalkEnumerator);
}

// The list and callback are taken by value because the routine outlives the call, and SetPath may
// replace the stored lists meanwhile.
Routine FlowerLittleShopHireNPCPathCtrller::Walk(std::vector<Grid> points, Arrived callback, float speed,
                                                 bool isEnter)
{
  if (!m_HireNPC) co_return;
  m_HireNPC->StartWalk(speed, isEnter);
  for (size_t i = 0; i < points.size(); i++) {
    const bool isLast = i + 1 == points.size();
    m_HireNPC->OnChangeCrosspoint(points[i], isLast ? std::nullopt : std::optional<Grid>(points[i + 1]));
    Vec2 place = points[i].Position();
    __SetNPCPosition(place);
    if (isLast) break;
    const Vec2 goal = points[i + 1].Position();
    while (true) {
      co_await Frame();
      // The NPC may have gone during the wait. Then the walk ends without calling the callback.
      if (!m_HireNPC) co_return;
      const Vec2 way = goal - place;
      const float left = std::hypot(way.x, way.y), step = speed * Clock::delta;
      // With speed 2 and a frame of 0.1 s the step is 0.2. If 0.15 is left, the leg ends and the
      // next round puts the NPC exactly on the cell. Two equal cells leave 0, so this also
      // prevents a division by zero below.
      if (left <= step) break;
      place = place + way * (step / left);
      __SetNPCPosition(place);
    }
  }
  m_HireNPC->StopWalk();
  callback(points.empty() ? std::nullopt : std::optional<Grid>(points.back()));
}

void FlowerLittleShopHireNPCPathCtrller::__SetNPCPosition(Vec2 point)
{
  if (!m_HireNPC) return;
  const Ref<Object> npc = m_HireNPC->object(), &feet = m_HireNPC->gamePosRoot();
  // Only x and y come from the path; z keeps its value.
  npc->SetPosition({point.x, point.y, npc->position().z});
  m_HireNPC->OnChangePathPoint(MapMath::WorldPosToGrid(feet ? feet->position() : npc->position()));
}
