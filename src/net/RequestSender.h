#pragma once

#include <memory>

#include "net/RequestPackerData.h"

// Sends batches to the server, one at a time.
class RequestSender {
 public:
  virtual ~RequestSender() = default;
  // Only when no other batch is being sent.
  virtual void Send(std::shared_ptr<RequestPackerData> data) = 0;
  // Instead of the batch that is being sent.
  virtual void ForceSend(std::shared_ptr<RequestPackerData> data) = 0;
  virtual void FinishSend() = 0;  // stops waiting for the answer
};
