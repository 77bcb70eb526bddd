/*
 * Sets a horizontal scroll view to its start when it is enabled, and switches the two arrows by
 * the bar's value whenever the view moves on or stops.
 */
#include "ui/parts/ScrollViewArrow.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(ScrollViewArrow, Component, arrowLeft, arrowRight)

void ScrollViewArrow::Start()
{
  Begin();
  if (!scrollView) return;
  scrollView->onMomentumMove = {this, &ScrollViewArrow::OnStoppedMovingCallback};
  scrollView->onStoppedMoving = {this, &ScrollViewArrow::OnStoppedMovingCallback};
}

void ScrollViewArrow::OnEnable()
{
  Begin();
}

void ScrollViewArrow::Begin()
{
  if (!scrollView) scrollView = object()->Get<ScrollView>();
  if (!scrollView) return;
  if (scrollView->horizontalBar) scrollView->horizontalBar->SetValue(0);
  OnStoppedMovingCallback();
}

void ScrollViewArrow::OnStoppedMovingCallback()
{
  if (!scrollView) return;
  // At 0.05 only the right arrow is enabled, at 0.5 both are. Without a bar the place counts as 0,
  // the left end.
  const float place = scrollView->horizontalBar ? scrollView->horizontalBar->value() : 0;
  const bool isMovable = scrollView->canMoveHorizontally();
  arrowLeft->SetBtnEnable(isMovable && place >= 0.1f);
  arrowRight->SetBtnEnable(isMovable && place <= 0.9f);
}
