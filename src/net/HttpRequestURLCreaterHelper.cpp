#include "net/HttpRequestURLCreaterHelper.h"

#include "net/RequestPackerData.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

std::string HttpRequestURLCreaterHelper::Create(const RequestPackerData& requestData)
{
  std::string batch;
  for (const auto& request : requestData.RequestData()) {
    batch += (batch.empty() ? "" : ",") + ParamtersPack(request->APIName, request->APIParams);
  }
  return batch;
}

std::string HttpRequestURLCreaterHelper::ParamtersPack(const std::string& commandId, const Args& args)
{
  std::vector<Json> parameters;
  for (const Value& parameter : args) parameters.push_back(RecordJson::Write(parameter));
  return Json::List({commandId, Json::List(std::move(parameters))}).ToText();
}
