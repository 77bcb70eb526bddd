#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "net/RequestPackerData.h"

class Json;

// The batches in the order of their sending, strictly one at a time: the next one leaves once the answer to
// the current one has been dealt with.
class RequestQueue {
 public:
  virtual ~RequestQueue() = default;

  void AddRequestData(std::shared_ptr<RequestPackerData> data);
  bool Handler(int principal, std::vector<Json>&& arrMsg);  // false when nothing was asked
  virtual void TimeOutHandler() {}
  void Dispose();  // drops what waits and what is on its way
  void send();
  bool isIdle() const { return !currentRequestData && sendQueue.empty(); }

 protected:
  using Requests = std::vector<std::shared_ptr<Request>>;
  // Gives each its end. An error in the callbacks of one doesn't cost the others theirs; false for one. Who
  // leads back to the login on the way doesn't drop those that are still to come.
  static bool End(const Requests& requests, const std::function<void(size_t place)>& end);
  // Gives each request its element, and reacts to the codes of those that failed.
  void HandleReturn(int principal, std::vector<Json>& list);

  std::deque<std::shared_ptr<RequestPackerData>> sendQueue;
  std::shared_ptr<RequestPackerData> currentRequestData;
};
