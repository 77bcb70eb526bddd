/*
 * Notes the time when it is enabled and ignores taps for the next 0.3 seconds; a direct call of
 * Leave isn't held back by this.
 */
#include "engine/messages/DialogMask.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

REFLECT(DialogMask, Component, onLeave, OnClick)

bool DialogMask::IsSecondTap(double opening)
{
  constexpr double longest = 0.3;
  return Clock::realTime - opening < longest;
}

void DialogMask::Leave()
{
  onLeave(object().get());
}

void DialogMask::OnEnable()
{
  opening_ = Clock::realTime;
}

void DialogMask::OnClick()
{
  if (!IsSecondTap(opening_)) Leave();
}
