/*
 * Starts a visit with the caller's trigger; an id below 1 only brings a dialog.
 */
#include "rank/RankVisit.h"

#include "engine/Tell.h"
#include "net/AppData.h"
#include "session/DataManager.h"

void RankVisit::From(int trigger, int userId)
{
  if (userId == AppData::USER_ID) return;
  if (userId < 1) return Tell::Dialog("friend_noVisit");
  DataManager::Instance()->EnterVisit(userId, trigger);
}
