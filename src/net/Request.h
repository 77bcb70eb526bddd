#pragma once

#include <functional>
#include <memory>
#include <string>

#include "net/ServiceSuccess.h"
#include "platform/base/Value.h"

// The error of a request. A callback that has dealt with it sets `handle`; then the usual reaction to this
// code is left out.
struct FailResponse {
  int code = 0;
  std::string msg;
  bool handle = false;
};

using ServiceFail = Delegate<void(int res, const std::string& msg)>;
using ServiceFail2 = Delegate<void(FailResponse& response)>;

// A call to the game server: the name of the call and its parameters. Each callback runs once.
//   std::make_shared<Request>(APINameConst::GameNotice, Args{AppData::USER_ID})->Do(onSuccess);
// `REQUEST` in Requests.h declares a request class in one line.
class Request : public std::enable_shared_from_this<Request> {
 public:
  static inline std::function<std::shared_ptr<Request>()>
      follower;  // makes a request that follows each request; can be empty

  explicit Request(std::string tcommand, Args tcommandParams = {})
      : APIName(std::move(tcommand)), APIParams(std::move(tcommandParams))
  {
  }
  virtual ~Request() = default;

  Request& SetParams(Args Params);
  Request& SetImmediate(bool bvalue);
  // Runs once when the request ends, also when no answer comes. Use it to clear the flag that keeps a second
  // tap from sending twice. It runs before the other callbacks, so that they can send again.
  Request& Finally(Delegate<void()> clear);

  virtual void Do(ServiceSuccess onSuccess = {}, ServiceFail onFail = {});
  virtual void DoWithFailHandle(ServiceSuccess onSuccess, ServiceFail2 onFail2);
  void Do(ServiceSuccess onSuccess, ServiceFail2 onFail2, ServiceFail onFail);

  virtual void Sucess(const Value& value);  // the value is a JSON element
  virtual void Fail(int res, const std::string& msg);
  // Called when the request ends without calling one of its callbacks.
  virtual void Abandon() {}
  void Drop();                  // no answer will come: calls `Abandon`, unless the request has ended
  virtual void OnLazyPack() {}  // called each time just before the request is written
  void Finish();                // the request ends now: calls what `Finally` was given
  void OnSuccessCallback(const Value& ack);
  bool HasFailCallBack() const { return failCallBack || failCallBack2; }

  int PkgIndex = 0;
  bool bImmediate = false;  // sent at once, not with the next batch
  std::string APIName;
  Args APIParams;
  ServiceSuccess successCallBack;
  ServiceFail failCallBack;
  ServiceFail2 failCallBack2;
  Delegate<void()> finallyCallBack;
  bool failHandle = false;
  bool isOver = false;  // the request has ended, or is ending now
};
