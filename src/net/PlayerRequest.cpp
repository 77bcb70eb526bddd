#include "net/PlayerRequest.h"

#include "core/ServerTime.h"
#include "platform/base/Json.h"

PlayerRequest::PlayerRequest(const std::string& name, Args parameters, int userId)
    : Request(name, std::move(parameters)), userId(userId), reqTime(ServerTime::Now())
{
  APIParams.insert(APIParams.begin(), userId);
  APIParams.emplace_back(reqTime);
}

bool StatusRequest::IsDone(const Value& value)
{
  const Json answer = value.As<Json>();
  return (answer.isObject() ? answer["status"] : answer) == Json(true);
}

void StatusRequest::Sucess(const Value& value)
{
  OnSuccessCallback(IsDone(value));
}
