/*
 * `Open` sets the open slots of a building's queue and keeps their number for `Fill`, so it must
 * run first. With 2 slots from the start and 3 bought, it asks for 5.
 */
#include "production/making/SlotPlaces.h"

#include "items/town/BuildingProxy.h"
#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/BuildingWorkmenProxy.h"

void SlotPlaces::Open(int decorId, int bought)
{
  const auto building = BuildingProxy::Automatic()->GetBuildingInfoByDecorId(decorId);
  const auto state =
      building ? BuildingWorkmenProxy::Automatic()->GetBuildingWorkmenInfo(building->ground->gridId, true)
               : nullptr;
  if (!state) return;
  state->slotQueue->SetUnLockSlotNum(state->config->produceQueueOwen() + bought);
  openSlots_[decorId] = state->slotQueue->unLockSlotNum();
}
