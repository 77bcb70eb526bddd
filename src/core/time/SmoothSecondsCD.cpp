#include "core/time/SmoothSecondsCD.h"

#include "platform/base/Clock.h"

void SmoothSecondsCD::Start(int leftCDTime)
{
  end_ = Clock::realTime + leftCDTime;
}

float SmoothSecondsCD::leftCD() const
{
  return static_cast<float>(end_ - Clock::realTime);
}
