/*
 * Stores the end of a countdown as a real-time moment, so reading it needs no per-frame update.
 */
#include "core/time/SmoothSecondsCD.h"

#include "platform/base/Clock.h"

void SmoothSecondsCD::Start(int leftCDTime)
{
  m_EndTime = Clock::realTime + leftCDTime;
}

float SmoothSecondsCD::leftCD() const
{
  return static_cast<float>(m_EndTime - Clock::realTime);
}
