/*
 * Runs one request at a time as a routine on `mono`. Run and Refuse both report a failure through
 * errorCallback.
 */
#include "boot/WWWHelper.h"

#include "platform/device/WebRequest.h"

namespace Kel {

WWWHelper::WWWHelper(std::string url, Component* mono, Delegate<void(WebReconnection*)> errorCallback)
    : url(std::move(url)), mono(mono), errorCallback(std::move(errorCallback))
{
  Start();
}

void WWWHelper::Start()
{
  if (isRequest || !mono) return;
  isRequest = true;
  isDone = false;
  www = WebRequest::Get(url);
  mono->StartRoutine(Run(this));
}

Routine WWWHelper::Run(Ref<WWWHelper> self)
{
  // This copy keeps the request alive during the wait, even if Dispose drops `www`. The helper
  // itself may be gone afterwards, hence the check.
  const auto request = self->www;
  co_await *request;
  if (!self) co_return;
  self->isRequest = false;
  self->isDone = request->error().empty();
  if (!self->isDone) self->errorCallback(self.get());
}

void WWWHelper::Refuse()
{
  isDone = false;
  errorCallback(this);
}

std::string WWWHelper::Text() const
{
  return www ? www->text() : "";
}

}  // namespace Kel
