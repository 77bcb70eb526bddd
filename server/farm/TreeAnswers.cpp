// Answers the calls "tree.…" about fruit trees, and the call of the robot that waters them.

#include <algorithm>

#include "config/data/buildings.h"
#include "net/records/people.h"
#include "net/records/town.h"
#include "server/building/Construction.h"
#include "server/net/Answers.h"
#include "server/social/Footsteps.h"
#include "server/social/HelpWanted.h"
#include "server/social/Letters.h"
#include "server/social/Neighbourliness.h"
#include "server/social/Neighbours.h"

namespace {

// The code that HelpRevive puts into its refusal when the daily limit is reached.
constexpr int helpedEnough = 20157;
constexpr const char* helpInfo = "USER_INFO_TYPE_WATER_COUNT";

// How many trees of others the player has watered today.
struct Watering {
  // HelpRevive raises this after its checks, so refused calls don't count.
  int count = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(Watering, count)

// Players whom this player has thanked for water and who haven't got a letter yet.
struct Thanked {
  // Thank adds the ids and SendThanksMail empties the list. There is one entry for each thanked
  // watering.
  std::vector<int> players;
  REFLECTED_RECORD
};
REFLECT_RECORD(Thanked, players)

// When the watered trees of neighbours are dry again, by their cells.
struct DryAgain {
  // The record is shared under the neighbour's user id. HelpRevive writes the moments, and the
  // "drought" part below takes them out when they have passed.
  Vo::IntMap moments;
  REFLECTED_RECORD
};
REFLECT_RECORD(DryAgain, moments)

// A tree with the row of its kind.
struct Found {
  // These are references into the town and the table, so a Found must not be used after its tree
  // is erased.
  Vo::Tree& tree;
  const Vd_building_fruiterConfig& kind;

  // roundCount is the number of harvests left, so a tree without harvests is withered.
  bool isWithered() const { return tree.roundCount < 1; }
};

// `cell` is the place of a parameter in the call, not a cell of the map. The parameter after it
// belongs to the same building. Own starts at 1, while HelpRevive starts at 2 because its first
// parameter names the town.
Found Find(const Call& call, Town& town, size_t cell)
{
  const auto* building = town.BuildingAt(call.Cell(cell), call.Number(cell + 1));
  // Each lookup depends on the one before, and a null runs through to the single check below. So
  // an empty cell, a building that is no fruit tree and a tree without a record are all refused.
  const auto* kind =
      building ? call.data().Find(&Vd_building_fruiterConfig::fruiterId, building->buildingDefId) : nullptr;
  const auto* tree = kind ? town.state.treeList.Get(building->decorId) : nullptr;
  if (!tree) throw Refused{};
  return {**tree, *kind};
}

Found Own(const Call& call)
{
  return Find(call, call.town, 1);
}

// Thanks the friend who has watered the tree, but only once.
void Thank(Town& town, const Vo::Tree& tree)
{
  // The exchange returns the old value, so only the first call for a letter finds 0 and adds the
  // friend. A tree that nobody has watered has no reviveUser.
  if (tree.reviveUser && std::exchange(tree.reviveUser->isSend, 1) == 0)
    town.Private<Thanked>().players.push_back(tree.reviveUser->userId);
}

Reply PlantTree(const Call& call)
{
  // The same parameter is looked up in two tables: as a fruit tree for its growth, and as a
  // building for placing it.
  const auto& kind = call.Row(&Vd_building_fruiterConfig::fruiterId, 5);
  const auto& building = Construction(call).Put(call.Row(&Vd_buildingConfig::buildingDefId, 5), call.Start(1),
                                                call.Number(3), call.Time(4));
  const auto tree = std::make_shared<Vo::Tree>();
  tree->userId = call.town.userId();
  tree->decorId = building.decorId;
  tree->grownTime = call.Time(4) + kind.growCycle;
  // In this table harvestTime is a number of harvests, not a time. HarvestFruit counts it down by
  // one each time.
  tree->roundCount = kind.harvestTime;
  tree->fruit = kind.fruitId;
  tree->fruitCount = kind.harvestCount;
  // This is how often the player may ask for water. RequireRevive counts it down.
  tree->reviveCount = kind.reviveCount;
  call.town.state.treeList[building.decorId] = tree;
  for (const auto type :
       {MissionConditionType::PlantTree, MissionConditionType::PlaceBuilding,
        MissionConditionType::ObtainBuildingCount, MissionConditionType::ObtainSpectialBuildingCount})
    call.town.Did(type, kind.fruiterId);
  return {{"Tree", tree}};
}

Reply HarvestFruit(const Call& call)
{
  const auto [tree, kind] = Own(call);
  if (tree.roundCount < 1 || !call.HasPassed(tree.grownTime, 3)) throw Refused{};
  call.town.Harvest({{kind.fruitId, kind.harvestCount}});
  call.town.Add(Town::experience, kind.exp * kind.harvestCount);
  // The next fruit grows from the moment of the harvest, not from the moment when the old fruit
  // was ripe.
  tree.grownTime = call.Time(3) + kind.growCycle;
  // After the last harvest the tree withers. canRevive stays 0 until the player asks for water
  // with RequireRevive.
  if (--tree.roundCount == 0) {
    tree.isDestroy = 1;
    tree.canRevive = 0;
    // The player can ask for water again only when nobody's letter hangs on the tree any more.
    Thank(call.town, tree);
    // Thank reads the letter, so it can be taken off only afterwards.
    tree.reviveUser = nullptr;
  }
  call.town.Did(MissionConditionType::CollectTree, Town::ItemOf(kind.fruitId), kind.harvestCount);
  return {{"tree", tree}};
}

Reply SpeedUpTree(const Call& call)
{
  const auto [tree, kind] = Own(call);
  const int now = call.Time(4);
  // Ripe trees are refused, so the time that is paid for is above zero.
  if (tree.roundCount < 1 || tree.grownTime <= now) throw Refused{};
  call.town.PayToSkip(kind.coolDownId, tree.grownTime - now);
  tree.grownTime = now;
  return {{"Tree", tree}};
}

Reply RequireRevive(const Call& call)
{
  const Found found = Own(call);
  Vo::Tree& tree = found.tree;
  // Refused are trees that still bear fruit, trees that already wait for water and trees that have
  // used up their revivals.
  if (!found.isWithered() || tree.canRevive || tree.reviveCount < 1) throw Refused{};
  tree.isDestroy = tree.canRevive = 1;
  tree.reviveCount--;
  Neighbourliness::BringWater(call.world, call.town.userId());
  return {{"tree", tree}};
}

// The tree will bear fruit once more. The helper's letter hangs on it until the player says thanks.
void Water(const Found& found, const Vo::FriendInfo& helper, int now)
{
  // Both marks are cleared, so nobody can water the tree again before it withers and the player
  // asks once more. Unlike a new tree, which gets all harvests of its kind, it gets one.
  Vo::Tree& tree = found.tree;
  tree.isDestroy = tree.canRevive = 0;
  tree.roundCount = 1;
  tree.grownTime = now + found.kind.growCycle;
  tree.reviveUser = std::make_shared<Vo::ReviveUser>(
      Vo::ReviveUser{helper.headImgId, helper.townName, helper.userLevel, helper.userId, 0});
}

// Saves the number of helped trees and the moment of the last change under one key. HelpRevive
// writes it after each watering, and the arrival at the end of this file writes 0.
void TellHelp(Town& town, int count, int now)
{
  town.WriteInfo(helpInfo, Vo::IntMap{{"count", count}, {"theLastTime", now}});
}

Reply HelpRevive(const Call& call)
{
  Town& friendly = call.TownOf(1);
  const Found found = Find(call, friendly, 2);
  // Players can't water their own trees here, and a tree must be withered and waiting for water.
  if (friendly.userId() == call.town.userId() || !found.isWithered() || !found.tree.canRevive)
    throw Refused{};
  auto& today = call.Today<Watering>();
  // With a limit of 5, the fifth watering passes with a count of 4 and the sixth is refused. The
  // check stands before all changes, so a refusal leaves the tree as it was.
  if (today.count >= call.data().constants().helpTimeDailyLimit) throw Refused{helpedEnough};
  const int now = call.world.now();
  // This is the helper's card. It hangs on the tree as the letter, and its userId stands for the
  // helper below.
  const Vo::FriendInfo card = call.world.CardFor(friendly.userId(), call.town.userId());
  Water(found, card, now);
  // The count is raised first, so the same new number is saved for today and told to the game.
  TellHelp(call.town, ++today.count, now);
  Footsteps::Leave(call.world, card.userId, friendly.userId(), true);
  if (friendly.isNeighbour()) {
    constexpr int untilDry = 8 * 3600;
    // Eight hours are 28800 seconds, so a tree watered at 1000 is due at 29800. Watering the same
    // cell again replaces the old moment.
    call.world.Shared<DryAgain>(std::to_string(friendly.userId())).moments[call.Cell(2)] = now + untilDry;
    Neighbourliness::ThankFor(call.world, friendly.userId(), card.userId);
  }
  return {{"Tree", found.tree}};
}

// The answer tells whether the tree was removed, or whether somebody has watered it before.
Reply ClearDrop(const Call& call)
{
  constexpr int felled = 1, alive = 2;
  const Found found = Own(call);
  // The copy is needed because the tree is erased below, while the answer still contains it.
  const Vo::Tree tree = found.tree;
  // Nothing is paid or removed when the tree has harvests left. The game gets the current tree
  // instead.
  if (!found.isWithered()) return {{"state", alive}, {"tree", tree}};
  const Vd_building_fruiterConfig& kind = found.kind;
  // The payment comes first, so if it throws, the tree stays and no gift is given.
  call.town.Pay(kind.removeItemId, kind.removeItemQuantity);
  call.town.Gain(kind.giftId, kind.giftQuantity);
  call.town.Add(Town::experience, kind.giftExp);
  call.town.Place(call.Cell(1), call.Number(2), 0);
  // The tree's id is the key in both lists, so both entries must go. Find would refuse a building
  // whose tree is gone.
  call.town.state.buildingList.erase(tree.decorId);
  call.town.state.treeList.erase(tree.decorId);
  return {{"state", felled}, {"tree", tree}};
}

Reply ThanksHelp(const Call& call)
{
  const Vo::Tree& tree = Own(call).tree;
  Thank(call.town, tree);
  return {{"Tree", tree}};
}

// The game calls this when "thanksMailBubbleState" is 1.
Reply SendThanksMail(const Call& call)
{
  // The list is emptied before the letters go out, so a second call doesn't send the same ones
  // again.
  for (const int player : std::exchange(call.town.Private<Thanked>().players, {}))
    Letters::SendThanks(call.world, player, call.town.userId());
  return {};
}

REGISTER AnswerPart{"game.bubble", [](const Call& call) {
                      // True from the first thanks until SendThanksMail has emptied the list.
                      const bool isDue = !call.town.Private<Thanked>().players.empty();
                      return Reply{{"thanksMailBubbleState", isDue ? 1 : 0}};
                    }};

// After some time a watered tree of a neighbour is dry again, like a new one from the sheet.
REGISTER NeighbourLife{"drought", [](Neighbour& neighbour) {
                         // This must be the same key as in HelpRevive. There is no record when no
                         // tree of this neighbour has been watered.
                         const std::string key = std::to_string(neighbour.userId);
                         auto* dry = neighbour.world.FindShared<DryAgain>(key);
                         if (!dry) return;
                         // The cells are collected first, because erasing from the map inside the
                         // loop over it would break the loop.
                         std::vector<std::string> cells;
                         for (const auto& [cell, moment] : dry->moments) {
                           if (moment <= neighbour.until) cells.push_back(cell);
                         }
                         for (const std::string& cell : cells) {
                           // The moment is erased before the tree is looked up, so an entry whose
                           // building or tree is gone disappears too.
                           dry->moments.erase(cell);
                           // The town is const, but its list holds pointers, so the tree itself
                           // can still be changed below.
                           const Town& town = neighbour.town();
                           const auto* building = town.BuildingAt(cell);
                           const auto* tree = building ? town.state.treeList.Get(building->decorId) : nullptr;
                           if (!tree) continue;
                           (*tree)->roundCount = 0;
                           (*tree)->isDestroy = (*tree)->canRevive = 1;
                           (*tree)->reviveUser = nullptr;
                         }
                       }};

// The robot waters all trees that wait for water. The answer also contains the trees that neighbours have
// watered, as the game doesn't know this yet.
Reply AutoWater(const Call& call)
{
  // The robot may be null. Then nothing is watered, but the answer still lists the trees with a
  // helper's letter.
  const auto& robot = call.town.state.globalRobotInfo;
  Vo::MapOf<Vo::Tree> watered;
  for (const auto& [id, tree] : call.town.state.treeList) {
    const auto* building = call.town.state.buildingList.Get(id);
    const auto* kind =
        building ? call.data().Find(&Vd_building_fruiterConfig::fruiterId, (*building)->buildingDefId)
                 : nullptr;
    // A tree whose building or kind is gone has no growing time, so it is left out.
    if (!kind) continue;
    if (tree->canRevive && robot) Water({*tree, *kind}, *robot, call.world.now());
    // This check comes after the watering, because Water hangs a letter on the tree. So the trees
    // that the robot has just watered are in the answer as well.
    if (tree->reviveUser) watered[id] = tree;
  }
  return {{"tree", watered}};
}

REGISTER Answers{{"tree.plant", PlantTree},       {"tree.harvestFruit", HarvestFruit},
                 {"tree.speedUp", SpeedUpTree},   {"tree.requireRevive", RequireRevive},
                 {"tree.helpRevive", HelpRevive}, {"tree.clearDrop", ClearDrop},
                 {"tree.thanksHelp", ThanksHelp}, {"tree.sendThanksMail", SendThanksMail},
                 {"robot.autoWater", AutoWater}};

// Counts the trees that have asked for water and haven't got it yet. Withered trees whose owner
// hasn't asked don't count.
REGISTER HelpWanted{"trees", [](const Town& town, int) {
                      const auto isDry = [](const auto& entry) { return entry.second->canRevive == 1; };
                      return static_cast<int>(std::ranges::count_if(town.state.treeList, isDry));
                    }};

REGISTER OnArrival{[](World& world, Town& town) {
  const int now = world.now();
  // The saved number may be from an earlier day, so it is set to 0 when nothing has been watered
  // today. With a count above 0, HelpRevive has already written the right number.
  if (const int count = town.Today<Watering>(now).count; count == 0) TellHelp(town, 0, now);
}};

}  // namespace
