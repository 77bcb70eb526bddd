/*
 * Keeps two camera goals, the one before a move and the one it led to, and returns only while the
 * camera still aims at the second. Comparing goals instead of positions means that an unfinished
 * transition doesn't count as a change.
 */
#include "map/ground/KeptView.h"

#include <cmath>
#include <utility>

#include "map/ground/Focus.h"

KeptView::View KeptView::Goal()
{
  return {Focus::I->goal(), Focus::I->zoomGoal()};
}

bool KeptView::isUntouched() const
{
  return isZoomUntouched() && (Goal().middle - after_.middle).length() < 0.01f;
}

bool KeptView::isZoomUntouched() const
{
  return stay_ && std::abs(Goal().zoom - after_.zoom) < 0.01f;
}

void KeptView::MoveAway(const Delegate<void()>& move)
{
  if (!Focus::I) return move();
  // After an earlier move that nobody disturbed, before_ still holds the first view and must
  // survive.
  if (!isUntouched()) before_ = Goal();
  move();
  after_ = Goal();
  stay_ = TownStay::Now();
  isAway_ = true;
}

void KeptView::GiveBack()
{
  if (!std::exchange(isAway_, false) || !Focus::I || !isUntouched()) return;
  if (before_.middle == after_.middle && before_.zoom == after_.zoom) return;
  Focus::I->GoBackTo(before_.middle, before_.zoom);
  after_ = before_;
}

void KeptView::ZoomBack()
{
  if (!Focus::I || !isZoomUntouched() || before_.zoom == after_.zoom) return;
  const bool isHere = isUntouched();
  Focus::I->FocusCameraOnWorldPos(Focus::MoveMode::Sin, Vec3(Focus::I->goal()), {}, before_.zoom);
  // Records the new zoom, or GiveBack would take it for the player's own. If the place has
  // changed, after_ has to keep the difference.
  if (isHere) after_ = Goal();
}

void KeptView::Stay()
{
  if (Focus::I && Focus::I->isGoingBack()) Focus::I->StopFocus();
}
