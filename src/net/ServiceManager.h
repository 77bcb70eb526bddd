#pragma once

#include <memory>

#include "core/SingleInstance.h"
#include "net/RequestSender.h"

// Runs the exchanges with the server and owns the one who makes them.
class ServiceManager : public SingleInstance<ServiceManager> {
  REFLECTED
 public:
  RequestSender* GetSender();
  void SetSender(std::unique_ptr<RequestSender> other) { sender = std::move(other); }

 private:
  std::unique_ptr<RequestSender> sender;
};
