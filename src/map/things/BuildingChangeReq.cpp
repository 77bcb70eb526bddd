#include "map/things/BuildingChangeReq.h"

#include "config/ConfigManager.h"
#include "config/data/buildings.h"
#include "core/grid/StringX.h"
#include "items/town/BuildingProxy.h"
#include "items/town/DataUtility.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(BuildingChangeAck, building, ground)

namespace {

// When a building is put where one of the same kind was taken back, a late answer may have given it the old
// one's number. Then its own answer corrects the number.
void TakeOver(const BuildingChangeAck& ack)
{
  BuildingProxy* const town = BuildingProxy::Instance();
  town->Take(ack.building, *ack.ground);
  const auto* row = ConfigManager::Find(&Vd_buildingConfig::buildingDefId, ack.building->buildingDefId);
  const auto cell = StringX::ToGrid(ack.ground->gridId);
  if (!row || !cell || town->GetBuildingInfoByDecorId(ack.building->decorId)) return;
  const auto there = town->GetBuidlingByGrid(*cell, row->layer);
  if (!there || there->building->buildingDefId != ack.building->buildingDefId) return;
  there->building->decorId = 0;
  town->Take(ack.building, *ack.ground);
}

}  // namespace

void BuildingChangeReq::Sucess(const Value& value)
{
  const auto ack = DataUtility::CopyDataStructure<BuildingChangeAck>(value);
  if (ack && ack->building && ack->ground) TakeOver(*ack);
  OnSuccessCallback(ack);
}
