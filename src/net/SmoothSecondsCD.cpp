/*
 * Keeps the end time, so the seconds left turn negative once it has passed.
 */
#include "net/SmoothSecondsCD.h"

#include "platform/base/Clock.h"

void SmoothSecondsCD::Start(int leftCDTime)
{
  end_ = Clock::realTime + static_cast<float>(leftCDTime);
}

float SmoothSecondsCD::leftCD() const
{
  return end_ - Clock::realTime;
}
