// Answers the calls "building.…", except those about production.

#include <algorithm>

#include "config/data/buildings.h"
#include "net/records/town.h"
#include "server/building/Construction.h"
#include "server/items/Amounts.h"
#include "server/net/Answers.h"

namespace {

// The records that the game needs when a building has changed.
Reply Records(const Call& call, const std::string& cell, const Vo::Building& building)
{
  // The cell must already have its entry in the ground list, so `Put` asks for the records only
  // after the building stands.
  return {{"ground", call.town.state.groundList.at(cell)}, {"building", building}};
}

Reply Put(const Call& call)
{
  const auto& kind = call.Row(&Vd_buildingConfig::buildingDefId, 1);
  const std::string cell = call.Start(2);
  const auto& building = Construction(call).Put(kind, cell, call.Number(4), call.Time(5));
  // All three conditions are told about the same building, as one placement can count for several
  // missions.
  for (const auto type : {MissionConditionType::PlaceBuilding, MissionConditionType::ObtainBuildingCount,
                          MissionConditionType::ObtainSpectialBuildingCount}) {
    call.town.Did(type, kind.buildingDefId);
  }
  return Records(call, cell, building);
}

Reply Move(const Call& call)
{
  Construction(call).Move(call.Cell(1), call.Number(2), call.Start(3));
  return {};
}

Reply Rotate(const Call& call)
{
  Construction(call).Turn(call.Start(1), call.Number(3), call.Number(4));
  return {};
}

Reply TakeBack(const Call& call)
{
  Construction(call).TakeBack(call.Cell(1), call.Number(2));
  return {};
}

// The building's next step. The player's level must be high enough for it and for the building that it leads
// to.
const Vd_building_upgradeConfig& NextStep(const Call& call, const Vo::Building& building)
{
  const Construction construction(call);
  const auto* step = construction.StepFrom(building.buildingDefId);
  if (!step || step->upgradeBuildingId <= 0) throw Refused{};
  // The row that starts at the next building also holds a level. If this step needs level 5 and
  // the following one level 8, the player needs level 8 already now. At the last building there is
  // no following row, and only the step's own level counts.
  const auto* next = construction.StepFrom(step->upgradeBuildingId);
  const int level = std::max(step->playerLevel, next ? next->playerLevel : 0);
  if (call.town.state.profile->level < level) throw Refused{};
  return *step;
}

Reply Upgrade(const Call& call)
{
  Vo::Building& building = call.Building(1, 2);
  const auto& step = NextStep(call, building);
  // A building whose current step is still running can't begin another one. All these checks come
  // before the payment, so a refusal by them costs nothing.
  if (!call.HasPassed(building.effectiveTime, 3)) throw Refused{};
  call.town.Pay(Amounts::Of(step, "upgradeItemId_", "upgradeItemCount_"));
  Construction(call).StartStep(building, step.upgradeBuildingId, call.Time(3));
  // `StartStep` has just set `cutRibbon` for the new building. If it is true, no ribbon is left to
  // cut and the experience is due now. Otherwise `CutRibbon` gives it later, so the player doesn't
  // get it twice.
  if (building.cutRibbon) call.town.Add(Town::experience, step.exp);
  return Records(call, call.Cell(1), building);
}

Reply CutRibbon(const Call& call)
{
  Vo::Building& building = call.Building(1, 2);
  // Refuses a second cut, which would give the experience again, and a cut before the building is
  // ready.
  if (building.cutRibbon || building.effectiveTime > call.world.now()) throw Refused{};
  building.cutRibbon = true;
  // The building already has its new id here, so the step is looked up by where it leads, not by
  // where it starts.
  const auto* step = Construction(call).StepTo(building.buildingDefId);
  if (step) call.town.Add(Town::experience, step->exp);
  return Records(call, call.Cell(1), building);
}

// An enlarged depot has its new room at once. So its time is only sold to a player who can enlarge it again.
Reply SpeedUp(const Call& call)
{
  constexpr int enlargement = 2;
  Vo::Building& building = call.Building(1, 2);
  const int now = call.Time(4);
  const auto* step = Construction(call).StepTo(building.buildingDefId);
  if (!step || building.effectiveTime <= now) throw Refused{};
  // Called only for its checks: it throws if there is no further step or the player's level is too
  // low for it.
  if (step->upgradeType == enlargement) NextStep(call, building);
  // The price depends on the time that is left. With an end at 1000 and a call at 400, the player
  // pays to skip 600.
  call.town.PayToSkip(step->coolDownId, building.effectiveTime - now);
  building.effectiveTime = now;
  return {};
}

REGISTER Answers{{"building.put", Put},
                 {"building.move", Move},
                 {"building.rotate", Rotate},
                 {"building.takeback", TakeBack},
                 {"building.upgrade", Upgrade},
                 {"building.cutRibbon", CutRibbon},
                 {"building.payForSpeedUp", SpeedUp}};

}  // namespace
