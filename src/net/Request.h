#pragma once

#include <functional>
#include <memory>
#include <string>

#include "platform/base/Value.h"

// What a request failed with. Who sets `handle` has dealt with it: the general reaction to the code is left
// out.
struct FailResponse {
  int code = 0;
  std::string msg;
  bool handle = false;
};

using ServiceSuccess = Delegate<void(const Value& ack)>;  // the reply's element, or the record made of it
using ServiceFail = Delegate<void(int res, const std::string& msg)>;
using ServiceFail2 = Delegate<void(FailResponse& response)>;

// One call to the game server: a name of the server's API and a list of parameters. Features either make a
// plain one or derive a type that turns the reply into a record and updates its holder:
//
//   std::make_shared<Request>(APINameConst::GameNotice,
//   Args{AppData::USER_ID})->SetImmediate(true).Do(onSuccess);
//
// Callbacks run once. `REQUEST` in Requests.h declares a derived type in one line.
class Request : public std::enable_shared_from_this<Request> {
 public:
  static inline std::function<std::shared_ptr<Request>()>
      follower;  // makes what goes after each, if anything

  explicit Request(std::string tcommand, Args tcommandParams = {})
      : APIName(std::move(tcommand)), APIParams(std::move(tcommandParams))
  {
  }
  virtual ~Request() = default;

  Request& SetParams(Args Params);
  Request& SetImmediate(bool bvalue);
  // Runs once when the request ends, also when nobody answers. It clears the flag that keeps a second tap
  // from sending twice, and runs before the other callbacks, so that these may send again.
  Request& Finally(Delegate<void()> clear);

  virtual void Do(ServiceSuccess onSuccess = {}, ServiceFail onFail = {});
  virtual void DoWithFailHandle(ServiceSuccess onSuccess, ServiceFail2 onFail2);
  void Do(ServiceSuccess onSuccess, ServiceFail2 onFail2, ServiceFail onFail);

  virtual void Sucess(const Value& value);  // the element is JSON
  virtual void Fail(int res, const std::string& msg);
  // Nothing more will come for this request, though neither of its callbacks ran to its end.
  virtual void Abandon() {}
  void Drop();                  // nobody will answer it: abandons it, unless it has its end
  virtual void OnLazyPack() {}  // just before it is written, each time
  void Finish();                // it ends now: runs what `Finally` was given
  void OnSuccessCallback(const Value& ack);
  bool HasFailCallBack() const { return failCallBack || failCallBack2; }

  int PkgIndex = 0;
  bool bImmediate = false;  // leaves at once instead of with the next batch
  std::string APIName;
  Args APIParams;
  ServiceSuccess successCallBack;
  ServiceFail failCallBack;
  ServiceFail2 failCallBack2;
  Delegate<void()> finallyCallBack;
  bool failHandle = false;
  bool isOver = false;  // its end has come, or is just coming
};
