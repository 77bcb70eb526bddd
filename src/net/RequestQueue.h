#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "net/RequestPackerData.h"

class Json;

// Sends the batches in order, one at a time. The next one is sent when the answer to the last one has been
// handled.
class RequestQueue {
 public:
  virtual ~RequestQueue() = default;

  void AddRequestData(std::shared_ptr<RequestPackerData> data);
  // False when no batch was sent. `data` is only for scripts that replace this method.
  bool Handler(const std::shared_ptr<RequestPackerData>& data, int principal, std::vector<Json> arrMsg);
  virtual void TimeOutHandler() {}
  void Dispose();  // removes all batches, also the one that was sent
  void send();
  bool isIdle() const { return !currentRequestData && sendQueue.empty(); }

 protected:
  using Requests = std::vector<std::shared_ptr<Request>>;
  // Ends each request. When a callback throws, the other requests still end, and the result is false. When
  // one of them leads back to the login, the others still end too.
  static bool End(const Requests& requests, const std::function<void(size_t place)>& end);
  // Gives each request its element, and reacts to the error codes.
  void HandleReturn(int principal, std::vector<Json>& list);

  std::deque<std::shared_ptr<RequestPackerData>> sendQueue;
  std::shared_ptr<RequestPackerData> currentRequestData;
};
