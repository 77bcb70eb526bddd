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
  void Dispose();
  void send();
  bool isIdle() const { return !currentRequestData && sendQueue.empty(); }

 protected:
  // Ends one request. An error in its callbacks doesn't cost the others their ends; false for one.
  static bool End(Request& request, const std::function<void()>& end);
  // Gives each request its element, and reacts to the codes of those that failed.
  void HandleReturn(int principal, std::vector<Json>& list);

  std::deque<std::shared_ptr<RequestPackerData>> sendQueue;
  std::shared_ptr<RequestPackerData> currentRequestData;
};
