#include "ui/tips/BtnRequest.h"

#include "ui/tips/GameObjectExtends.h"

BtnRequest::BtnRequest(Ref<Object> button, std::string tcommand, Args tcommandParams)
    : Request(std::move(tcommand), std::move(tcommandParams)), btnGo(std::move(button))
{
  if (btnGo) GameObjectExtends::SetGray(btnGo);
}

// Restore the button before the callbacks run, as they may hide it or make it gray for another reason.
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
