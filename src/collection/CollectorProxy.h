#pragma once

// Not built yet: the collection. Until then everything counts as collected.

#include <string>

#include "core/Proxy.h"

class CollectorProxy : public Proxy<CollectorProxy> {
 public:
  bool IsCollected(int defId) const { return true; }
  void UpdateDebris(const std::string& entityID, int count) {}
};
