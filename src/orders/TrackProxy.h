#pragma once

// Not built yet: the truck that delivers orders.

#include "core/Proxy.h"
#include "platform/scene/Object.h"

class TrackProxy : public Proxy<TrackProxy> {
 public:
  Ref<Object> GetTruck() { return {}; }
};
