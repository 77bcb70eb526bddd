/*
 * Requests the fair's state for one proxy's town; the answer replaces the town's party list, and
 * then the proxy rebuilds itself from that town and refreshes.
 */
#include "events/party/ActivityGetPartyInfo.h"

#include "core/basics/DataCopy.h"
#include "core/time/ServerTime.h"
#include "events/party/PartyProxy.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/GameInitAck.h"
#include "session/DataManager.h"

ActivityGetPartyInfo::ActivityGetPartyInfo(PartyProxy* pp)
    : Request(APINameConst::ActivityGetPartyInfo), pp(pp), stay_(TownStay::Now())
{
  // Without a known user, the request carries 0 as the user id.
  const auto& host = UserDataManager::Same(pp->mode)->user;
  SetParams({AppData::USER_ID, host ? host->userId : 0, ServerTime::Now()});
}

void ActivityGetPartyInfo::Sucess(const Value& value)
{
  const auto info = DataCopy::CopyDataStructure<Vo::ActivityPartyVo>(value);
  const auto& town = DataManager::Instance()->_;
  if (stay_ && info && town) {
    town->activityPartyList = info->activityPartyList;
    pp->Init2(*town);
    pp->Refresh();
  }
  // Runs even when the answer wasn't stored.
  OnSuccessCallback(info);
}
