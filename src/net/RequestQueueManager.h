/*
 * Gives the rest of the program one queue and passes calls on to it. Batches are added one by one,
 * so the first may be sent at once while the others wait for its answer.
 */
#pragma once

#include "core/basics/Singleton.h"
#include "net/RepeatRequestQueue.h"

// Holds the only queue of batches.
class RequestQueueManager : public SingletonProvider<RequestQueueManager> {
 public:
  void AddRequestData(const std::vector<std::shared_ptr<RequestPackerData>>& list)
  {
    for (const auto& batch : list) queue.AddRequestData(batch);
  }
  void Handler(const std::shared_ptr<RequestPackerData>& data, int principal, std::vector<Json> arrMsg)
  {
    queue.Handler(data, principal, std::move(arrMsg));
  }
  void TimeOutHandler() { queue.TimeOutHandler(); }
  void TrySendManually() { queue.send(); }
  void Dispose() { queue.Dispose(); }
  RepeatRequestQueue& GetQueue() { return queue; }

 private:
  RepeatRequestQueue queue;
};
