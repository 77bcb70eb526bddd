/*
 * Tells the kinds of production apart by the number in a building's settings. No building gives
 * false or no handler. `WorkmenUtility` owns the handler, so callers must not delete it.
 */
#include "production/making/WorkmenHandlerFactory.h"

#include "production/making/BuildingWorkmenInfo.h"
#include "production/making/WorkmenUtility.h"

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
