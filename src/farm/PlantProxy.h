#pragma once

// Not built yet: planting, harvest and what makes crops grow faster. Until then a bed holds what the town
// came with.

#include <memory>
#include <unordered_map>
#include <vector>

#include "config/data/Records.h"
#include "core/Grid.h"
#include "core/Proxy.h"
#include "items/ItemInfo.h"

// A crop on its bed.
struct PlantInfo {
  const Vd_plant_cropConfig* cropConfig = nullptr;
  std::shared_ptr<Vo::Plant> plant;
  ItemInfoPtr itemInfo;
  Grid startGrid;

  int ProgressTime() const;  // seconds that it has grown
};

// The crops of a town.
class PlantProxy : public Proxy<PlantProxy>, public IProxy {
 public:
  void NewOrClear() override { plants.clear(); }
  void Init(const GameInitAck& ack) override;

  std::shared_ptr<PlantInfo> GetPlant(const Grid& bed) const;
  std::vector<std::shared_ptr<PlantInfo>> All() const;
  void ClearQueue() {}  // of what is to grow faster, one after another

 private:
  std::unordered_map<Grid, std::shared_ptr<PlantInfo>> plants;
};
