/*
 * Starts a visit to another player's town. The player's own id and the town already shown are
 * ignored silently, while other ids below 1 bring up a dialog.
 */
#include "session/TownVisit.h"

#include "engine/messages/Tell.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "session/DataManager.h"

void TownVisit::Begin(int userId, int trigger)
{
  const auto& shown = UserDataManager::Automatic()->user;
  if (userId == AppData::USER_ID || (shown && shown->userId == userId)) return;
  if (userId < 1) return Tell::Dialog("friend_noVisit");
  DataManager::Instance()->EnterVisit(userId, trigger);
}
