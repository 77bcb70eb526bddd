/*
 * Holds the fruit trees of a town by the server's id of their cell and works out their state from
 * the rounds left and the ripening time. Init needs the buildings to be loaded before it, since a
 * tree record has a decorId but takes its cell from the building. The functions for harvest,
 * speed-up and water change local records only; their callers send the requests. The robot's help
 * runs from RobotAutoHelp over a delay and a request to OnAutoHelpSuccess, which swaps in the
 * server's records.
 */
#include "farm/TreeProxy.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/npcs.h"
#include "core/news/SessionParts.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "farm/TreeRequests.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BuildingProxy.h"
#include "items/town/DataUtility.h"
#include "items/town/UserDataManager.h"
#include "net/AppData.h"
#include "net/GameBubble.h"
#include "net/GameInitAck.h"
#include "net/Requests.h"

REGISTER SessionParts::Holder(HolderPlace::Tree, [] { return TreeProxy::Automatic(); });
REGISTER GameBubble::Part([](const Vo::IntMap& news) { TreeProxy::Instance()->ParseThanksFlags(news); });

// One tree

TreeInfo::TreeInfo(const Vd_building_fruiterConfig* row, std::shared_ptr<Vo::Tree> tree, ItemInfoPtr itemInfo,
                   Grid startGrid)
    : BuildableObject(std::move(itemInfo), startGrid), config(row), tree(std::move(tree))
{
}

TreeInfo::TreeInfo(const Vd_building_fruiterConfig* row, const std::shared_ptr<Vo::Tree>& tree,
                   ItemInfoPtr itemInfo)
    : TreeInfo(row, tree, std::move(itemInfo), Grid::Zero())
{
  // The cell comes from the building with the same decorId. Without such a building it stays
  // Grid::Zero().
  const auto building = BuildingProxy::Automatic()->GetBuildingInfoByDecorId(tree->decorId);
  if (building) startGrid = building->startGrid;
}

// Makes the record of a newly planted tree. It ripens one growCycle from now, and `harvestTime` is
// a number of rounds here, not a moment. For an unknown id `config` is null and the record keeps
// its defaults.
TreeInfo::TreeInfo(int defId, Grid startGrid, ItemInfoPtr itemInfo)
    : TreeInfo(TreeProxy::RowOf(defId), std::make_shared<Vo::Tree>(), std::move(itemInfo), startGrid)
{
  if (!config) return;
  tree->grownTime = ServerTime::Now() + config->growCycle;
  tree->roundCount = config->harvestTime;
  tree->fruit = config->fruitId;
  tree->fruitCount = config->harvestCount;
  tree->reviveCount = config->reviveCount;
}

TreeInfo::TreeStatus TreeInfo::GetStatus() const
{
  using enum TreeStatus;
  // The rounds are tested before the time, so a tree with none left can't count as ripe. With a
  // harvestTime of 3, a growing tree is a seed or seedling at 3 rounds and Perennial at 2 or 1. At
  // 0 it is withered once Harvest has set isDestroy.
  if (tree->roundCount < 1) return tree->isDestroy || tree->canRevive ? DieAway : Perennial;
  if (ServerTime::Until(tree->grownTime) <= 0) return Mature;
  return tree->roundCount == config->harvestTime ? seedOrSeeding() : Perennial;
}

TreeInfo::TreeStatus TreeInfo::seedOrSeeding() const
{
  // With a growCycle of 3600 it is a seed while more than 1800 are left, and a seedling from 1800
  // on.
  const bool isSeedling = ServerTime::Until(tree->grownTime) <= config->growCycle / 2;
  return isSeedling ? TreeStatus::Seedling : TreeStatus::Seed;
}

// Reduces the tree's states to the three that other things on the map have too. The scissors cut
// only what is Completed, and None stands for a withered tree.
TreeInfo::ObjectStatus TreeInfo::Status() const
{
  const TreeStatus status = GetStatus();
  return status == TreeStatus::DieAway  ? ObjectStatus::None
         : status == TreeStatus::Mature ? ObjectStatus::Completed
                                        : ObjectStatus::Running;
}

int TreeInfo::layer() const
{
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, config->fruiterId);
  return row ? row->layer : static_cast<int>(PutItemLayer::Building);
}

// The sign for thanks reads `reviveUser` without another null test, so this has to stay false when
// there is none.
bool TreeInfo::IsTreeReviveUserValid() const
{
  const auto& friendly = tree->reviveUser;
  return friendly && friendly->iconId && friendly->userId && !friendly->nickName.empty();
}

// The whole record is replaced, so a pointer to the old one no longer shows the state of this
// tree. A null record changes nothing.
void TreeInfo::Take(const std::shared_ptr<Vo::Tree>& record)
{
  if (record) tree = record;
}

// All trees

const Vd_building_fruiterConfig* TreeProxy::RowOf(int treeId)
{
  return ConfigManager::Find(&Vd_building_fruiterConfig::fruiterId, treeId);
}

void TreeProxy::NewOrClear()
{
  dic.clear();
  // If this stayed set, TreeCare::Hurry would refuse to work after the data is loaded again.
  IsTreeSpeedUp = false;
}

void TreeProxy::Init(const GameInitAck& ack)
{
  for (const auto& [id, tree] : ack.treeList) {
    // A record is skipped when it is null, has no building or belongs to a building that isn't a
    // fruit tree.
    const auto building = tree ? BuildingProxy::Same(mode)->GetBuildingInfoByDecorId(tree->decorId) : nullptr;
    const auto* row = building ? RowOf(building->building->buildingDefId) : nullptr;
    if (!row) continue;
    dic[building->startGrid.ToServerGridId()] = std::make_shared<TreeInfo>(
        row, tree, ItemProxy::Same(mode)->GetItemInfo(row->fruiterId), building->startGrid);
  }
  // The player may have left before the robot came.
  const bool isAsked =
      std::ranges::any_of(dic, [](const auto& entry) { return entry.second->IsMarkAsRequestSent(); });
  if (isAsked && mode == GameMode::Self) RobotAutoHelp();
}

TreeInfoPtr TreeProxy::GetTree(const Grid& cell) const
{
  const auto found = dic.find(cell.ToServerGridId());
  return found == dic.end() ? nullptr : found->second;
}

TreeInfoPtr TreeProxy::AddTree(const Grid& grid, int treeId)
{
  // A tree that stands here already is returned as it is, so a repeated call doesn't restart its
  // growth.
  if (const auto here = GetTree(grid)) return here;
  if (treeId <= 0 || !RowOf(treeId)) return {};
  return dic[grid.ToServerGridId()] =
             std::make_shared<TreeInfo>(treeId, grid, ItemProxy::Same(mode)->GetItemInfo(treeId));
}

// The target cell must not hold another tree, as its entry would be replaced. The key and the
// building's record move here, while the tree's own startGrid is set by TreePutItem::MoveTo.
void TreeProxy::MoveTree(const Grid& originGrid, const Grid& targetGrid)
{
  const TreeInfoPtr tree = GetTree(originGrid);
  if (!tree || originGrid == targetGrid) return;
  dic.erase(originGrid.ToServerGridId());
  dic[targetGrid.ToServerGridId()] = tree;
  auto* const buildings = BuildingProxy::Instance();
  buildings->MoveBuildingInfo(buildings->GetBuidlingByGrid(originGrid, tree->layer()), targetGrid);
}

// Tells whether rounds are left. From 2 rounds it goes to 1, starts a new growCycle and returns
// true. From 1 it goes to 0, marks the tree as withered and returns false, which is also the
// result when there is no tree.
bool TreeProxy::Harvest(const Grid& cell)
{
  const TreeInfoPtr info = GetTree(cell);
  if (!info) return false;
  Vo::Tree& tree = *info->tree;
  if (tree.roundCount > 0) {
    tree.roundCount--;
    tree.grownTime = ServerTime::Now() + info->config->growCycle;
  }
  if (tree.roundCount > 0) return true;
  tree.isDestroy = 1;
  tree.canRevive = 0;
  return false;
}

// Takes no gems itself. A ripening time of now makes GetStatus return Mature if rounds are left,
// and the caller must clear the flag when its request ends.
void TreeProxy::PayForSpeedUp(const Grid& cell)
{
  const TreeInfoPtr info = GetTree(cell);
  if (!info) return;
  IsTreeSpeedUp = true;
  info->tree->grownTime = ServerTime::Now();
}

void TreeProxy::MarkAsRequestSent(const Grid& cell)
{
  const TreeInfoPtr info = GetTree(cell);
  if (!info) return;
  // Both flags keep a tree without rounds in the withered state while it waits for help.
  info->tree->isDestroy = info->tree->canRevive = 1;
  info->tree->reviveCount--;
}

void TreeProxy::ReviveWithWater(const Grid& cell)
{
  const TreeInfoPtr info = GetTree(cell);
  if (!info) return;
  Vo::Tree& tree = *info->tree;
  tree.canRevive = tree.isDestroy = 0;
  // Water gives one more harvest, after which the tree withers again.
  tree.roundCount = 1;
  tree.grownTime = ServerTime::Now() + info->config->growCycle;
  const PersonalInfo& me = UserDataManager::Instance()->personalInfo;
  // A new object replaces that of the last helper, so an old isSend isn't carried over to this
  // one.
  tree.reviveUser = std::make_shared<Vo::ReviveUser>();
  tree.reviveUser->userId = me.userId;
  tree.reviveUser->iconId = me.playerIconId;
  tree.reviveUser->nickName = me.nickName;
}

// Helpers

void TreeProxy::RobotAutoHelp()
{
  const auto* habits = ConfigManager::Find(&Vd_game_npc_settingConfig::indexId, "revive");
  const auto& user = UserDataManager::Same(mode)->user;
  // Two entries are needed, because their levels are the limits of a range.
  if (!habits || habits->idleTimes.size() < 2 || !user) return;
  const auto level = [&](size_t entry) { return std::atoi(habits->idleTimes[entry].level.c_str()); };
  // The lower limit is included and the upper one isn't: with 5 and 20 the robot comes for levels
  // 5 to 19.
  if (user->level < level(0) || user->level >= level(1)) return;
  constexpr int untilItIsThere = 5;
  // An idleTime of 30 gives a delay of 35 seconds.
  Defer::Seconds(static_cast<float>(habits->idleTimes[0].idleTime + untilItIsThere),
                 {TownStay::Now(), [this] { AutoHelp(); }});
}

void TreeProxy::AutoHelp()
{
  // `TreeReq::last` is copied when the request is sent, since it may have changed by the time the
  // answer arrives.
  std::make_shared<Request>(APINameConst::RobotAutoWater, Args{AppData::USER_ID, ServerTime::Now()})
      ->SetImmediate(true)
      .Do([this, last = TreeReq::last](const Value& answer) { OnAutoHelpSuccess(answer.As<Json>(), last); });
}

// `lastRequest` is the latest request about a tree that was sent before this one. If the player has done
// something with a tree since then, the answer's record of it is out of date.
void TreeProxy::OnAutoHelpSuccess(const Json& answer, int lastRequest)
{
  if (!answer.isObject() || !answer["tree"].isObject()) return;
  const auto watered = DataUtility::CopyDataStructure<Vo::MapOf<Vo::Tree>>(answer["tree"]);
  for (const auto& [id, record] : *watered) {
    for (const auto& [cell, info] : dic) {
      // The trees are compared by decorId and not by cell, so one that was moved in the meantime
      // is still found.
      const bool isSame = record && info->tree->decorId == record->decorId;
      // If the latest request was number 7, a tree last asked about in 7 or earlier takes the
      // record, and one asked about in 8 keeps its own.
      if (isSame && info->asked <= lastRequest) info->Take(record);
    }
  }
}

void TreeProxy::ParseThanksFlags(const Vo::IntMap& flags)
{
  const int* flag = flags.Get("thanksMailBubbleState");
  // A missing flag and any value other than 1 both mean that no mail is requested.
  if (!flag || *flag != 1) return;
  std::make_shared<TreeSendThanksMailReq>(AppData::USER_ID)->Do();
}
