#pragma once

#include <memory>

#include "net/RequestSender.h"
#include "net/SingleInstance.h"

// Runs the exchanges with the server and owns the one who makes them.
class ServiceManager : public SingleInstance<ServiceManager> {
  REFLECTED
 public:
  RequestSender* GetSender();
  void SetSender(std::unique_ptr<RequestSender> other) { sender = std::move(other); }

 private:
  std::unique_ptr<RequestSender> sender;
};
