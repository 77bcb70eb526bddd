/*
 * Sorts a building's production by the kind number in its configuration and looks up the handler
 * for that number. A null pointer is accepted: both checks then give false, and the lookup gives
 * null.
 */
#include "production/WorkmenHandlerFactory.h"

#include "production/BuildingWorkmenInfo.h"
#include "production/WorkmenUtility.h"

bool WorkmenHandlerFactory::isWorkmen(const BuildingWorkmenInfoPtr& workmenInfo)
{
  return workmenInfo && workmenInfo->config->kind() == WorkmenUtility::BuildingWorkmen;
}

bool WorkmenHandlerFactory::isFlowerTable(const BuildingWorkmenInfoPtr& workmenInfo)
{
  return workmenInfo && workmenInfo->config->kind() == WorkmenUtility::FlowerMakeTable;
}

IWorkmenEventHander* WorkmenHandlerFactory::GetHandler(const BuildingWorkmenInfoPtr& workmenInfo)
{
  return workmenInfo ? WorkmenUtility::GetEventHandler(workmenInfo->config->kind()) : nullptr;
}
