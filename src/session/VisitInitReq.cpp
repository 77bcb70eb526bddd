#include "session/VisitInitReq.h"

#include "net/AppData.h"
#include "session/DataManager.h"

void VisitInitReq::Go(int otherUserId, int trigger)
{
  if (otherUserId == AppData::USER_ID) return;  // nobody visits himself
  Trigger = trigger;
  DataManager::Instance()->EnterVisit(otherUserId, trigger);
}
