/*
 * Gathers requests and, when the timer fires or an immediate one arrives, cuts the list into
 * batches and gives them to the queue. Both cases go through `PackTimer`, so an immediate request
 * takes along those that were waiting, in the order in which they came.
 */
#include "net/RequestPacker.h"

#include <algorithm>

#include "config/VadiriZuz.h"
#include "core/time/HeartBeat.h"
#include "net/RequestQueueManager.h"
#include "platform/Platform.h"

namespace {

// How many requests are sent together. "IsNetPacketMerged" 0: one at a time; 2: batches of a set size;
// otherwise all.
size_t BatchSize(size_t pending)
{
  const int grouping = VadiriZuz::ConstValue("IsNetPacketMerged");
  if (grouping == 0) return 1;
  if (grouping != 2) return pending;
  // At least 1, since with a size of 0 the loop in `PackTimer` would not advance.
  return static_cast<size_t>(std::max(1, VadiriZuz::ConstValue("Network_maxHttpRequestCount")));
}

}  // namespace

RequestPacker::RequestPacker()
{
  const int interval = std::max(1, VadiriZuz::ConstValue("Network_packTime"));
  Heartbeat::HeartBeat::Instance()->RegistFunByTime(static_cast<float>(interval), -1,
                                                    {this, &RequestPacker::PackTimer});
  Platform::isBusy = [this] { return !isEmpty() || !RequestQueueManager::Instance()->GetQueue().isIdle(); };
}

void RequestPacker::PackRequest(std::shared_ptr<Request> data)
{
  // Read before the move, which leaves `data` empty.
  const bool isImmediate = data->bImmediate;
  allRequests.push_back(std::move(data));
  if (isImmediate) PackTimer(1, {});
}

void RequestPacker::PackTimer(int, const Args&)
{
  const auto pending = std::exchange(allRequests, {});
  if (pending.empty()) return;
  const size_t size = BatchSize(pending.size());
  std::vector<std::shared_ptr<RequestPackerData>> batches;
  // With 5 requests and a size of 2 the ranges start at 0, 2 and 4, and the last holds one
  // request.
  for (size_t begin = 0; begin < pending.size(); begin += size) {
    const size_t end = std::min(begin + size, pending.size());
    const auto first = pending.begin() + static_cast<std::ptrdiff_t>(begin);
    const auto last = pending.begin() + static_cast<std::ptrdiff_t>(end);
    batches.push_back(std::make_shared<RequestPackerData>(std::vector(first, last)));
  }
  RequestQueueManager::Instance()->AddRequestData(batches);
}

void RequestPacker::Clear()
{
  // The list is emptied first, so a request that is added during a `Drop` stays for the next
  // batch.
  for (const auto& request : std::exchange(allRequests, {})) request->Drop();
}
