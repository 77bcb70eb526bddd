// Answers the calls "mine.…".

#include "config/data/buildings.h"
#include "net/records/events.h"
#include "net/records/town.h"
#include "server/core/Chance.h"
#include "server/net/Answers.h"

namespace {

// Stands in requireId once the finds have been taken.
constexpr int nothing = -1;

// Returns the stored pointer itself, so callers can replace it. It is null until the first burst.
std::shared_ptr<Vo::BrushMineAck>& FoundBy(Town& town)
{
  return town.state.mineList[town.userId()];
}

// The things that a tool finds are saved until the player takes them.
Reply Burst(const Call& call)
{
  const Vo::Building& building = call.Building(1, 2);
  const auto* mine = call.data().Find(&Vd_building_mineConfig::itemDefId, building.buildingDefId);
  const auto& tool = call.Row(&Vd_building_mine_dropConfig::mineId, 3);
  // Without a mine this is an empty iterator; the check below tests the mine first and never
  // compares it.
  const auto place = mine ? std::find(mine->mineIds.begin(), mine->mineIds.end(), tool.mineId)
                          : std::vector<int>::const_iterator();
  // Levels and tools share their index: with mineIds {11, 12, 13}, tool 12 needs the level
  // unlockLevels[1].
  if (!mine || !building.cutRibbon || place == mine->mineIds.end() ||
      mine->unlockLevels.at(place - mine->mineIds.begin()) > call.town.state.profile->level)
    throw Refused{};
  auto& found = FoundBy(call.town);
  // Comes before the payment, and keeps a new burst from overwriting finds that still wait.
  if (found && !found->drop.empty()) throw Refused{};
  call.town.Pay(tool.requireId, tool.cost);
  Vo::BrushMineAck drops;
  // Each draw adds one item and may repeat an earlier one, so the counts add up to dropCountLimit.
  for (int i = 0; i < tool.dropCountLimit; i++)
    drops.drop[Chance::Draw(tool.dropItems, &Vd_building_mine_dropConfig::dropItem_::weight).itemId]++;
  drops.requireId = tool.mineId;
  drops.exp = tool.exp;
  found = std::make_shared<Vo::BrushMineAck>(drops);
  return {{"drop", drops.drop}, {"requireId", drops.requireId}, {"exp", drops.exp}};
}

Reply Receive(const Call& call)
{
  const auto found = FoundBy(call.town);
  if (!found || found->drop.empty()) throw Refused{};
  call.town.Harvest(found->drop);
  // Experience is per item: exp 2 with 3 of one thing and 1 of another gives 8.
  for (const auto& [thing, count] : found->drop) call.town.Add(Town::experience, found->exp * count);
  // The empty drop lets Burst run again and makes a second Receive refuse.
  FoundBy(call.town) = std::make_shared<Vo::BrushMineAck>(Vo::BrushMineAck{{}, nothing, 0});
  return {};
}

REGISTER Answers{{"mine.burst", Burst}, {"mine.receive", Receive}};

}  // namespace
