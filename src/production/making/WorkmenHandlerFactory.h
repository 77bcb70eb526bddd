#pragma once

#include <memory>

class BuildingWorkmenInfo;
class IWorkmenEventHander;

// Finds the kind of production that a building belongs to, and its handler.
struct WorkmenHandlerFactory {
  static bool isWorkmen(const std::shared_ptr<BuildingWorkmenInfo>& workmenInfo);
  static bool isFlowerTable(const std::shared_ptr<BuildingWorkmenInfo>& workmenInfo);
  static IWorkmenEventHander* GetHandler(const std::shared_ptr<BuildingWorkmenInfo>& workmenInfo);
};
