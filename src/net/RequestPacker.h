#pragma once

#include <memory>
#include <vector>

#include "core/basics/Singleton.h"
#include "net/Request.h"

// Collects requests and sends them in batches, by a timer, or at once when one of them is immediate.
class RequestPacker : public SingletonProvider<RequestPacker> {
 public:
  static inline bool CanSendPacket = true;  // false while the session builds a town
  static inline int StaticPkgIndex = 0;     // number of the next request

  RequestPacker();
  void PackRequest(std::shared_ptr<Request> data);
  void PackTimer(int fireCount, const Args& actionparam);
  bool isEmpty() const { return allRequests.empty(); }
  void Clear();  // when another account logs in

 private:
  std::vector<std::shared_ptr<Request>> allRequests;
};
