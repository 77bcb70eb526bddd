#pragma once

#include <memory>
#include <unordered_map>

#include "config/data/buildings.h"
#include "core/Proxy.h"
#include "farm/BuildableObject.h"
#include "net/records/town.h"

class Json;

// A fruit tree: it bears fruit for some rounds and withers. With a friend's water it bears once more.
class TreeInfo : public BuildableObject {
 public:
  MEMBER_ENUM(TreeStatus, Seed, Seedling, Mature, Perennial, DieAway)

  const Vd_building_fruiterConfig* config;
  std::shared_ptr<Vo::Tree> tree;
  bool IsWaitingReqForClearDrop = false;  // it is being felled
  int asked = 0;                          // how often the server was; only its last answer is news

  TreeInfo(const Vd_building_fruiterConfig* row, std::shared_ptr<Vo::Tree> tree, ItemInfoPtr itemInfo,
           Grid startGrid);
  // One that is planted now.
  TreeInfo(const Vd_building_fruiterConfig* row, Grid startGrid, ItemInfoPtr itemInfo);

  int ID() const override { return config->fruiterId; }
  int MaxProgressTime() const override { return config->growCycle; }
  ObjectStatus Status() const override;
  TreeStatus GetStatus() const;
  int layer() const;
  bool IsTreeReviveUserValid() const;                                // a friend has watered it
  bool IsMarkAsRequestSent() const { return tree->canRevive == 1; }  // it waits for water
  void Take(const std::shared_ptr<Vo::Tree>& record);                // as the server has it; none: no news

 private:
  int DueTime() const override { return tree->grownTime; }
  int CoolDownId() const override { return config->coolDownId; }
};
using TreeInfoPtr = std::shared_ptr<TreeInfo>;

// The fruit trees of a town, by their cell. They change as soon as the player acts; most answers of the
// server then bring the record as it has it.
class TreeProxy : public Proxy<TreeProxy>, public IProxy {
 public:
  bool IsTreeSpeedUp = false;  // one is being hurried

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  TreeInfoPtr GetTree(const Grid& cell) const;
  TreeInfoPtr AddTree(const Grid& grid, int treeId);  // the one that stands there already, if any
  void MoveTree(const Grid& originGrid, const Grid& targetGrid);
  bool Harvest(const Grid& cell);  // false after its last round
  void Remove(const Grid& cell) { trees.erase(cell); }
  void PayForSpeedUp(const Grid& cell);  // it is ripe now
  void MarkAsRequestSent(const Grid& cell);
  void ReviveWithWater(const Grid& cell);  // by the player, who is a guest there

  // The gardener's robot waters the trees of players who are new to it, a while after they have asked.
  void RobotAutoHelp();
  void AutoHelp();
  // Whoever watered the player's trees is thanked when the server says so, among the news of a while.
  void ParseThanksFlags(const Vo::IntMap& flags);

  static const Vd_building_fruiterConfig* RowOf(int treeId);

 private:
  void OnAutoHelpSuccess(const Json& answer);

  std::unordered_map<Grid, TreeInfoPtr> trees;
};
