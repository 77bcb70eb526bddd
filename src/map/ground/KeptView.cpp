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
  constexpr float near = 0.01f;
  const View now = Goal();
  return stay_ && (now.middle - after_.middle).length() < near && std::abs(now.zoom - after_.zoom) < near;
}

void KeptView::MoveAway(const Delegate<void()>& move)
{
  if (!Focus::I) return move();
  if (!isUntouched()) before_ = Goal();
  move();
  after_ = Goal();
  stay_ = TownStay::Now();
  isAway_ = true;
}

void KeptView::GiveBack()
{
  if (!std::exchange(isAway_, false) || !Focus::I || !isUntouched()) return;
  Focus::I->GoBackTo(before_.middle, before_.zoom);
  after_ = before_;
}

void KeptView::Stay()
{
  if (Focus::I && Focus::I->isGoingBack()) Focus::I->StopFocus();
}
