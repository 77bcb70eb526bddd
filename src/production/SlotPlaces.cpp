/*
 * Replaces a building's production state with an empty one and sets its open slots; a building
 * that makes nothing gets no entry.
 */
#include "production/SlotPlaces.h"

#include "items/BuildingProxy.h"
#include "production/BuildingWorkmenInfo.h"
#include "production/BuildingWorkmenProxy.h"

void SlotPlaces::Open(int decorId, int bought)
{
  const auto building = BuildingProxy::Same(mode)->GetBuildingInfoByDecorId(decorId);
  const auto state =
      building ? BuildingWorkmenProxy::Same(mode)->GetBuildingWorkmenInfo(building->ground->gridId, true)
               : nullptr;
  if (!state) return;
  // With 2 slots open from the start and 1 bought, 3 are open.
  state->slotQueue->SetUnLockSlotNum(state->config->produceQueueOwen() + bought);
  openSlots[decorId] = state->slotQueue->unLockSlotNum();
}
