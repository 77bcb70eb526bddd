#pragma once

#include <memory>

class BuildingWorkmenInfo;
class IWorkmenEventHander;

// Which kind of production a building belongs to, and who answers for that.
struct WorkmenHandlerFactory {
  static bool isWorkmen(const std::shared_ptr<BuildingWorkmenInfo>& workmenInfo);
  static bool isFlowerTable(const std::shared_ptr<BuildingWorkmenInfo>& workmenInfo);
  static IWorkmenEventHander* GetHandler(const std::shared_ptr<BuildingWorkmenInfo>& workmenInfo);
};
