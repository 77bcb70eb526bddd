#pragma once

// Not built yet: what grows on the fields. Until then nothing does.

#include <memory>
#include <vector>

#include "items/ItemInfo.h"
#include "net/Proxy.h"

struct PlantInfo {
  ItemInfoPtr itemInfo;
};

class PlantProxy : public Proxy<PlantProxy> {
 public:
  std::vector<std::shared_ptr<PlantInfo>> All() const { return {}; }
};
