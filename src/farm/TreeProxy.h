#pragma once

// Not built yet: planting, harvesting and watering fruit trees. Until then they stand as the town came with
// them.

#include <memory>
#include <unordered_map>

#include "config/data/Records.h"
#include "core/Grid.h"
#include "core/Proxy.h"
#include "items/ItemInfo.h"
#include "platform/base/Enum.h"

// A fruit tree: it bears fruit for some rounds and withers.
struct TreeInfo {
  MEMBER_ENUM(Status, Seed, Seedling, Mature, Perennial, DieAway)

  const Vd_building_fruiterConfig* config = nullptr;
  std::shared_ptr<Vo::Tree> tree;
  ItemInfoPtr itemInfo;
  Grid startGrid;

  Status GetStatus() const;
};

// The fruit trees of a town.
class TreeProxy : public Proxy<TreeProxy>, public IProxy {
 public:
  void NewOrClear() override { trees.clear(); }
  void Init(const GameInitAck& ack) override;

  std::shared_ptr<TreeInfo> GetTree(const Grid& cell) const;

 private:
  std::unordered_map<Grid, std::shared_ptr<TreeInfo>> trees;
};
