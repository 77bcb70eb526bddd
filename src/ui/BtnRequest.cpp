#include "ui/BtnRequest.h"

#include "ui/GameObjectExtends.h"

BtnRequest::BtnRequest(Ref<Object> button, std::string tcommand, Args tcommandParams)
    : Request(std::move(tcommand), std::move(tcommandParams)), btnGo(std::move(button))
{
  if (btnGo) GameObjectExtends::SetGray(btnGo);
}

void BtnRequest::Sucess(const Value& value)
{
  Request::Sucess(value);
  Restore();
}

void BtnRequest::Fail(int res, const std::string& msg)
{
  Request::Fail(res, msg);
  Restore();
}

void BtnRequest::Restore()
{
  if (btnGo) GameObjectExtends::SetNormal(btnGo);
}
