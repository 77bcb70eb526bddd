#pragma once

#include "net/Request.h"
#include "platform/scene/Object.h"

// A request sent by a button, which is gray and takes no taps until the answer has come.
class BtnRequest : public Request {
 public:
  BtnRequest(Ref<Object> btnGo, std::string tcommand, Args tcommandParams);
  void Sucess(const Value& value) override;
  void Fail(int res, const std::string& msg) override;
  void Abandon() override { Restore(); }

 private:
  void Restore();

  Ref<Object> btnGo;
};
