/*
 * Moves a person a little further each frame and reports changes of cell and direction to the
 * owner through callbacks. `RunCoroutine` resets the state of the walk, then calls `Walk` once a
 * frame until the end is reached, something stops the person or a newer run takes over. `Walk`
 * splits the time of the frame into short steps, and `MoveTo` checks the cell before each of them
 * is made. `SetRoutines` has to come first, and `hasArrived` tells afterwards whether the end was
 * reached.
 */
#include "customers/NPCPathCtrller.h"

#include <algorithm>

#include "core/grid/CommonItemID.h"
#include "core/grid/MapMath.h"
#include "customers/NPCCtrller2.h"
#include "customers/NPCTownWays.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Clock.h"
#include "shop/FlowerShopThingInfo.h"

namespace {

constexpr float longestStep = 0.4f;  // so that no cell is skipped

bool Has(const std::vector<Grid>& cells, const Grid& cell)
{
  return std::find(cells.begin(), cells.end(), cell) != cells.end();
}

}  // namespace

Routine NPCPathCtrller::RunCoroutine(bool moveToBeginImmediate, ChangeGrid changeGridCallback,
                                     bool canBreakByBuyInfo)
{
  // Counted up before the check for an empty list, so even an empty walk ends the one before it.
  const int run = ++run_;
  hasArrived_ = false;
  if (m_ListRoutines.empty()) co_return;
  m_ChangeGridCallback = changeGridCallback;
  m_CanBreakByBuyInfo = canBreakByBuyInfo;
  // With a list of one cell, index 1 is already past the end: the walk then arrives at once
  // without moving.
  m_CurrRoutineIdx = moveToBeginImmediate ? 1 : 0;
  m_LastGrid = CellAt(m_NPCCtrller->object()->position().xy());
  // A purchase the person has from the start is the reason for this walk and mustn't interrupt it.
  buyAtStart_ = m_NPCCtrller->buyInfo();
  isBroken_ = wasPaused_ = false;
  Turn();
  while (run == run_ && Walk(Clock::delta)) co_await Frame();
}

// When a cell is reached in the middle of a frame, the rest of the time is used for the next part of the way.
bool NPCPathCtrller::Walk(float seconds)
{
  if (m_NPCCtrller->isWalkingPause()) return wasPaused_ = true;
  if (std::exchange(wasPaused_, false)) {
    Turn();
    m_NPCCtrller->UpdateWalkState();
  }
  NoticePurchase();
  // The lower limit keeps the division by `speed` below from dividing by zero.
  const float speed = std::max(m_NPCCtrller->walkSpeed(), 0.01f);
  while (m_CurrRoutineIdx < m_ListRoutines.size()) {
    if (seconds <= 0) return true;
    const Vec2 at = m_NPCCtrller->object()->position().xy();
    const Vec2 goal = m_ListRoutines[m_CurrRoutineIdx].SinglePosition(), way = goal - at;
    // At speed 2 with 0.5 seconds left and a goal 1 away, the steps are 0.4, 0.4 and 0.2. A
    // distance of 0 counts as there, so it is never used as a divisor.
    const float distance = way.length(), step = std::min({distance, seconds * speed, longestStep});
    const bool isThere = step >= distance;
    if (!MoveTo(isThere ? goal : at + way * (step / distance))) return false;
    seconds -= step / speed;
    if (!isThere) continue;
    m_CurrRoutineIdx++;
    Turn();
  }
  hasArrived_ = true;
  return false;
}

void NPCPathCtrller::Turn()
{
  const bool isOver = m_CurrRoutineIdx >= m_ListRoutines.size();
  const Vec2 goal = isOver ? Vec2() : m_ListRoutines[m_CurrRoutineIdx].SinglePosition();
  const Vec2 way = isOver ? Vec2() : goal - m_NPCCtrller->object()->position().xy();
  reachRoutineCallback(m_ListRoutines[m_CurrRoutineIdx == 0 ? 0 : m_CurrRoutineIdx - 1], Vec3(way));
}

void NPCPathCtrller::NoticePurchase()
{
  if (buyAtStart_ || !m_NPCCtrller->buyInfo()) return;
  // Remembered so that the same purchase is noticed once. The walk goes on until `MoveTo` reaches
  // the next change of cell.
  buyAtStart_ = m_NPCCtrller->buyInfo();
  m_NPCCtrller->CheckFastWalk();
  isBroken_ = true;
}

bool NPCPathCtrller::MoveTo(Vec2 place)
{
  const Grid cell = CellAt(place);
  if (!(cell == m_LastGrid)) {
    if (IsBlocked(cell)) {
      // If the person's own cell is blocked too, they couldn't get out by walking, so they are
      // moved.
      if (IsBlocked(m_LastGrid)) LeaveBlockedCell(cell);
      return false;
    }
    if (isBroken_ && m_CanBreakByBuyInfo && m_NPCCtrller->isInShop()) return false;
    m_ChangeGridCallback(std::exchange(m_LastGrid, cell), cell);
  }
  const Ref<Object> object = m_NPCCtrller->object();
  object->SetPosition({place, object->position().z});
  m_NPCCtrller->SetCurrentGrid(cell);
  return true;
}

// The cell on which the feet stand.
Grid NPCPathCtrller::CellAt(Vec2 place) const
{
  const auto& feet = m_NPCCtrller->gamePosRoot();
  return MapMath::WorldPosToGrid(Vec3(place + (feet ? feet->localPosition.xy() : Vec2())));
}

// A thing was placed on this person. Move to a free cell near it, but not through a wall.
void NPCPathCtrller::LeaveBlockedCell(const Grid& cell) const
{
  constexpr int reach = 3;
  // The search covers 7 by 7 cells around the one that was to be entered and takes the first match
  // from the lowest x and y. Without a match the person stays.
  const bool isInside = MapCtrller::I->IsFlowerShopArea(cell, cell) == 0;
  for (int x = cell.X() - reach; x <= cell.X() + reach; x++) {
    for (int y = cell.Y() - reach; y <= cell.Y() + reach; y++) {
      const Grid free(x, y);
      if (IsBlocked(free) || (MapCtrller::I->IsFlowerShopArea(free, free) == 0) != isInside) continue;
      const Ref<Object> object = m_NPCCtrller->object();
      object->SetPosition({free.Position(), object->position().z});
      return m_NPCCtrller->SetCurrentGrid(free);
    }
  }
}

bool NPCPathCtrller::IsBlocked(const Grid& cell)
{
  // Doors come first, so that neither the shop's blocked cells nor the town's ways can close them.
  if (Has(CommonItemID::DoorsPosition, cell) || Has(CommonItemID::InnerDoorsPosition, cell)) return false;
  const auto shop = MapCtrller::I ? MapCtrller::I->GetFlowerShopThingInfoCache() : nullptr;
  const bool isInside = shop && shop->startGrid <= cell && cell <= shop->stopGrid;
  return isInside ? Has(shop->blockGrids, cell) : !NPCTownWays::Instance()->IsFree(cell);
}
