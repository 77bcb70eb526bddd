#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "config/data/ground.h"
#include "core/news/Proxy.h"
#include "farm/BuildableObject.h"
#include "net/records/town.h"

// A crop on its bed.
class PlantInfo : public BuildableObject {
 public:
  MEMBER_ENUM(Stage, None = 0, Seed = 30, Seedling = 99, Maturity = 100)

  const Vd_plant_cropConfig* cropConfig;
  std::shared_ptr<Vo::Plant> plant;

  PlantInfo(const Vd_plant_cropConfig* row, std::shared_ptr<Vo::Plant> plant, ItemInfoPtr itemInfo,
            Grid startGrid);
  // For a crop that is sown now.
  PlantInfo(const Vd_plant_cropConfig* row, Grid startGrid, ItemInfoPtr itemInfo);

  int ID() const override { return cropConfig->seedId; }
  int MaxProgressTime() const override { return cropConfig->growth; }
  ObjectStatus Status() const override;
  Stage FlowerStatus() const;

 private:
  int DueTime() const override { return plant->harvestTime; }
  int CoolDownId() const override { return cropConfig->coolDownId; }
};
using PlantInfoPtr = std::shared_ptr<PlantInfo>;

// The crops of a town, by the first cell of their beds ("12x7"). They change at once when the player acts.
// The server's data replaces them at the next login.
class PlantProxy : public Proxy<PlantProxy>, public IProxy {
 public:
  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  PlantInfoPtr GetPlant(const Grid& bed) const;
  BuildablePtr GetBuildableObject(const Grid& cell) const;  // the crop on this cell, otherwise the fruit tree
  std::vector<PlantInfoPtr> All() const;
  std::vector<PlantInfoPtr> FindAll(const std::function<bool(const PlantInfo&)>& predicate) const;

  PlantInfoPtr AddPlant(const Grid& bed, int seedId);  // none when the id isn't a seed
  void HarvestPlant(const Grid& bed) { dicPlantList.erase(bed.ToServerGridId()); }
  void PayForSpeedUp(const Grid& bed);  // makes it ripe now

  // Beds whose growing was ended for gems, one after another. A tap on another place clears the list.
  void EnQueue(const Grid& bed) { autoSpeedUpQueue.push_back(bed); }
  std::optional<Grid> DeQueue();  // takes the first one
  int QueueCount() const { return static_cast<int>(autoSpeedUpQueue.size()); }
  void ClearQueue() { autoSpeedUpQueue.clear(); }

  static const Vd_plant_cropConfig* RowOf(int seedId);

 private:
  std::map<std::string, PlantInfoPtr> dicPlantList;
  std::deque<Grid> autoSpeedUpQueue;
};
