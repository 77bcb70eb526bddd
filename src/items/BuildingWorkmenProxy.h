#pragma once

// Not built yet: what the workshops of a town make.

#include <string>

#include "core/Proxy.h"

class BuildingWorkmenProxy : public Proxy<BuildingWorkmenProxy> {
 public:
  void MoveBuilding(const std::string& fromCell, const std::string& toCell, int itemDefId) {}
};
