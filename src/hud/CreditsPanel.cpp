/*
 * Scrolls the text by a routine that starts on opening, stops while the text is pressed and starts
 * again on release. The position lives in svPanel, so the text goes on from where it stopped.
 */
#include "hud/CreditsPanel.h"

#include "platform/base/Reflection.h"

REFLECT(CreditsPanel, UIBasePanel, svPanel, lbCredits)

void CreditsPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  if (!svPanel || !lbCredits) return;
  EventListener::Get(*lbCredits->object())->onPress = {this, &CreditsPanel::HoldText};
  // The text starts below the lower edge of the view.
  AddScrollViewValue(svPanel->clipOffset.y - svPanel->clipRegion.w / 2);
  Go();
}

void CreditsPanel::HoldText(Object*, bool isPressed)
{
  if (isPressed) {
    StopRoutine(rising_);
  } else {
    Go();
  }
}

void CreditsPanel::Go()
{
  // Two routines at once would double the speed.
  StopRoutine(rising_);
  StartRoutine(rising_ = Rise());
}

Routine CreditsPanel::Rise()
{
  co_await Seconds(fInterval);
  while (!isPast()) {
    AddScrollViewValue(fStep);
    co_await Seconds(fInterval);
  }
}

void CreditsPanel::AddScrollViewValue(float v)
{
  svPanel->MoveContent({0, v});
}

bool CreditsPanel::isPast() const
{
  // The text has to rise half the view plus its own height: for 400 and 1000, past 200 + 1000 =
  // 1200.
  return -svPanel->clipOffset.y > svPanel->clipRegion.w / 2 + static_cast<float>(lbCredits->height);
}
