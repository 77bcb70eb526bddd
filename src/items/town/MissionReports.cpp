/*
 * Hands a report of something done to the receiver, or drops it while none is set.
 */
#include "items/town/MissionReports.h"

#include "platform/scene/Guard.h"

void MissionReports::Send(MissionConditionType done, float delay)
{
  if (receiver) Guard("missions", [&] { receiver(done, delay); });
}
