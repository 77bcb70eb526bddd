/*
 * Builds a usage report from the player's record at construction, and sends it only if there was
 * one.
 */
#include "items/town/StatisticsSaveLogReq.h"

#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"

StatisticsSaveLogReq::StatisticsSaveLogReq(const std::string& act, const std::string& tid,
                                           const std::string& item, const std::string& value)
    : Request(APINameConst::StatisticsSaveLog), act(act), tid(tid), item(item), value(value)
{
  const auto user = UserDataManager::Instance()->user;
  isValid = user != nullptr;
  if (isValid) SetParams({user->userId, act, Args{tid, item, value}});
}

void StatisticsSaveLogReq::Do(ServiceSuccess onSuccess, ServiceFail onFail)
{
  // Without a player this returns without calling either callback, so a caller must not wait for
  // one.
  if (isValid) Request::Do(std::move(onSuccess), std::move(onFail));
}
