#include "net/Request.h"

#include <algorithm>

#include "net/RequestPacker.h"
#include "platform/base/Guard.h"
#include "platform/base/RecordJson.h"

namespace {

bool HoldsTable(const Value& value)
{
  if (value.kind() == Value::Kind::List) {
    const Args list = value.As<Args>();
    return std::any_of(list.begin(), list.end(), HoldsTable);
  }
  return value.kind() == Value::Kind::Record && RecordJson::readTable && RecordJson::readTable(value);
}

}  // namespace

Request& Request::SetParams(Args Params)
{
  APIParams = std::move(Params);
  return *this;
}

Request& Request::SetImmediate(bool bvalue)
{
  bImmediate = bvalue;
  return *this;
}

Request& Request::Finally(Delegate<void()> clear)
{
  finallyCallBack = std::move(clear);
  return *this;
}

void Request::Do(ServiceSuccess onSuccess, ServiceFail onFail)
{
  Do(std::move(onSuccess), {}, std::move(onFail));
}

void Request::DoWithFailHandle(ServiceSuccess onSuccess, ServiceFail2 onFail2)
{
  Do(std::move(onSuccess), std::move(onFail2), {});
}

void Request::Do(ServiceSuccess onSuccess, ServiceFail2 onFail2, ServiceFail onFail)
{
  // A script may change its table before it is sent, and a wrong one would stop the queue.
  for (Value& parameter : APIParams) {
    if (HoldsTable(parameter)) parameter = RecordJson::Write(parameter);
  }
  PkgIndex = RequestPacker::StaticPkgIndex++;
  successCallBack = std::move(onSuccess);
  failCallBack2 = std::move(onFail2);
  failCallBack = std::move(onFail);
  failHandle = isOver = false;
  RequestPacker* packer = RequestPacker::Instance();
  packer->PackRequest(shared_from_this());
  if (const auto next = follower ? follower() : nullptr) packer->PackRequest(next);
}

void Request::Sucess(const Value& value)
{
  OnSuccessCallback(value);
}

void Request::OnSuccessCallback(const Value& ack)
{
  std::exchange(successCallBack, {})(ack);
}

void Request::Fail(int res, const std::string& msg)
{
  failHandle = false;
  const ServiceFail fail = std::exchange(failCallBack, {});
  const ServiceFail2 fail2 = std::exchange(failCallBack2, {});
  fail(res, msg);
  if (!fail2) return;
  FailResponse response{res, msg};
  fail2(response);
  failHandle = response.handle;
}

void Request::Drop()
{
  if (std::exchange(isOver, true)) return;
  Finish();
  Guard(APIName, [this] { Abandon(); });
}

void Request::Finish()
{
  Guard(APIName, [this] { std::exchange(finallyCallBack, {})(); });
}
