#pragma once

#include <map>
#include <memory>
#include <string>

#include "config/data/buildings.h"
#include "core/news/Proxy.h"
#include "farm/BuildableObject.h"
#include "net/records/town.h"

class Json;

// A fruit tree. It bears fruit a few times and then withers. When a friend waters it, it bears once more.
class TreeInfo : public BuildableObject {
 public:
  MEMBER_ENUM(TreeStatus, Seed, Seedling, Mature, Perennial, DieAway)

  const Vd_building_fruiterConfig* config;
  std::shared_ptr<Vo::Tree> tree;
  bool IsWaitingReqForClearDrop = false;  // true while the server is asked to remove it
  int asked = 0;                          // number of the last request about it; older answers are ignored

  TreeInfo(const Vd_building_fruiterConfig* row, std::shared_ptr<Vo::Tree> tree, ItemInfoPtr itemInfo,
           Grid startGrid);
  // Finds its place in the town that is shown. Only for scripts.
  TreeInfo(const Vd_building_fruiterConfig* row, const std::shared_ptr<Vo::Tree>& tree, ItemInfoPtr itemInfo);
  // For a tree that is planted now.
  TreeInfo(int defId, Grid startGrid, ItemInfoPtr itemInfo);

  int ID() const override { return config->fruiterId; }
  int MaxProgressTime() const override { return config->growCycle; }
  ObjectStatus Status() const override;
  TreeStatus GetStatus() const;
  TreeStatus seedOrSeeding() const;  // what it is until it bears fruit for the first time
  int layer() const;
  bool IsTreeReviveUserValid() const;                                // whether a friend has watered it
  bool IsMarkAsRequestSent() const { return tree->canRevive == 1; }  // whether it waits for water
  // Copies the server's record; none changes nothing.
  void Take(const std::shared_ptr<Vo::Tree>& record);

 private:
  int DueTime() const override { return tree->grownTime; }
  int CoolDownId() const override { return config->coolDownId; }
};
using TreeInfoPtr = std::shared_ptr<TreeInfo>;

// The fruit trees of a town, by their cell ("12x7"). They change at once when the player acts. Most answers
// of the server then bring the tree's new record.
class TreeProxy : public Proxy<TreeProxy>, public IProxy {
 public:
  bool IsTreeSpeedUp = false;  // true while a request for this runs

  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  TreeInfoPtr GetTree(const Grid& cell) const;
  TreeInfoPtr AddTree(const Grid& grid, int treeId);  // if a tree stands there already, it returns that one
  void MoveTree(const Grid& originGrid, const Grid& targetGrid);
  bool Harvest(const Grid& cell);  // false after the tree's last harvest
  void Remove(const Grid& cell) { dic.erase(cell.ToServerGridId()); }
  void PayForSpeedUp(const Grid& cell);  // makes it ripe now
  void MarkAsRequestSent(const Grid& cell);
  void ReviveWithWater(const Grid& cell);  // the player waters it in a friend's town

  // A robot waters the trees of new players, some time after they asked for water.
  void RobotAutoHelp();
  void AutoHelp();
  // If the server's news says that thanks are due, this asks the server to send them to the friends who
  // watered trees.
  void ParseThanksFlags(const Vo::IntMap& flags);

  static const Vd_building_fruiterConfig* RowOf(int treeId);

 private:
  void OnAutoHelpSuccess(const Json& answer, int lastRequest);

  std::map<std::string, TreeInfoPtr> dic;
};
