#include "rank/RankVisit.h"

#include "engine/Tell.h"
#include "net/AppData.h"

void RankVisit::From(int trigger, int userId)
{
  if (userId == AppData::USER_ID) return;
  if (userId < 1) return Tell::Dialog("friend_noVisit");
  VisitInitReq::Go(userId, trigger);
}
