#pragma once

#include <memory>

#include "core/basics/SingleInstance.h"
#include "net/RequestSender.h"

// Starts the exchange with the server and holds the object that sends the batches.
class ServiceManager : public SingleInstance<ServiceManager> {
  REFLECTED
 public:
  RequestSender* GetSender();
  void SetSender(std::shared_ptr<RequestSender> other) { sender = std::move(other); }

 private:
  std::shared_ptr<RequestSender> sender;
};
