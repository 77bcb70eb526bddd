#pragma once

#include "net/Request.h"
#include "platform/scene/Object.h"

// A request that is sent by a button. The button is gray and can't be tapped until the answer comes.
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
