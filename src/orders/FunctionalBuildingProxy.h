#pragma once

// Not built yet: the friendships with the houses that place orders.

#include "core/Proxy.h"

class FunctionalBuildingProxy : public Proxy<FunctionalBuildingProxy> {
 public:
  void AddFriendshipExp(int friendshipId, int exp) {}
};
