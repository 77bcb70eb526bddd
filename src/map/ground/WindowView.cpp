/*
 * Moves the map for a window and gives the old view back when the windows are closed. One routine
 * waits for a window to open, then for all to close and the fingers to lift.
 */
#include "map/ground/WindowView.h"

#include <functional>

#include "engine/windows/OpenPanelManager.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Clock.h"
#include "platform/input/Input.h"

void WindowView::MoveAway(const Delegate<void()>& move)
{
  constexpr double answer = 3;
  view.MoveAway(move);
  latest = Clock::time + answer;
  // A routine that already waits reads the new `latest` too, so a second tap needs no second
  // routine.
  if (!awaitedIn && MapCtrller::I) MapCtrller::I->StartRoutine(GiveBack());
}

Routine WindowView::GiveBack()
{
  const Ref<TownStay> stay = awaitedIn = TownStay::Now();
  const std::function<bool()> hasBegun = [stay] { return !stay || HasWindow() || Clock::time > latest; };
  co_await Until(hasBegun);
  const bool hasOpened = HasWindow();
  // The map must not move under a finger.
  const std::function<bool()> isOver = [stay] { return !stay || (!HasWindow() && Input::touches.empty()); };
  co_await Until(isOver);
  // `awaitedIn` refers to the same stay, so it is empty as well and needs no reset.
  if (!stay) co_return;
  awaitedIn = {};
  // If no window opened in time, the map stays where it was moved.
  hasOpened ? view.GiveBack() : Stay();
}

bool WindowView::HasWindow()
{
  const OpenPanelManager& windows = *OpenPanelManager::Instance();
  return windows.OpenedPanelNum(PanelMode::PopUp) + windows.OpenedPanelNum(PanelMode::Cover) > 0;
}
