#include "shop/GoodsRequests.h"

#include "core/ServerTime.h"
#include "items/UserDataManager.h"
#include "platform/base/Json.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(GoodsOnShelfAck, itemLogs)
REFLECT_RECORD(GoodsSellAck, moduleProfile, moduleProfileInfo)
REFLECT_RECORD(GoodsSellUpSpeedAck, goods, profileInfoList)
REFLECT_RECORD(GoodsBuyAck, goods)

GoodsRequest::GoodsRequest(const std::string& name, const Args& parameters) : Request(name)
{
  const auto& user = UserDataManager::Instance()->user;
  APIParams.emplace_back(user ? user->userId : 0);
  APIParams.insert(APIParams.end(), parameters.begin(), parameters.end());
  APIParams.emplace_back(ServerTime::Instance()->ServerSecond());
}

void GoodsGetExpReq::Sucess(const Value& value)
{
  const auto answer = value.As<Json>();
  const Json& status = answer.isObject() ? answer["status"] : answer;
  OnSuccessCallback(status.kind() == Json::Kind::Bool && status.flag());
}
