#pragma once

#include <memory>

#include "net/RequestPackerData.h"

// Carries one batch to the server at a time.
class RequestSender {
 public:
  virtual ~RequestSender() = default;
  virtual void Send(std::shared_ptr<RequestPackerData> data) = 0;       // only when nothing is on its way
  virtual void ForceSend(std::shared_ptr<RequestPackerData> data) = 0;  // in place of what is
  virtual void FinishSend() = 0;                                        // drops what is on its way
};
