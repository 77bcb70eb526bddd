#include "ui/BtnRequest.h"

#include "ui/GameObjectExtends.h"

BtnRequest::BtnRequest(Ref<Object> button, std::string tcommand, Args tcommandParams)
    : Request(std::move(tcommand), std::move(tcommandParams)), btnGo(std::move(button))
{
  if (btnGo) GameObjectExtends::SetGray(btnGo);
}

// Before the callers hear of it: they may hide the button, or gray it for a reason of their own.
void BtnRequest::Sucess(const Value& value)
{
  Restore();
  Request::Sucess(value);
}

void BtnRequest::Fail(int res, const std::string& msg)
{
  Restore();
  Request::Fail(res, msg);
}

void BtnRequest::Restore()
{
  if (btnGo) GameObjectExtends::SetNormal(btnGo);
}
