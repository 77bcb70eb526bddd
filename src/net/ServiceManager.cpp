/*
 * Creates the HTTP sender on first use, unless `SetSender` has already supplied one.
 */
#include "net/ServiceManager.h"

#include "net/AppData.h"
#include "net/HttpRequest.h"

REFLECT(ServiceManager, Component)

RequestSender* ServiceManager::GetSender()
{
  if (!sender) sender = std::make_unique<Http::HttpRequest>(AppData::requestURL());
  return sender.get();
}
