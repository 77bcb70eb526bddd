#pragma once

#include <string>

#include "platform/skeleton/SkeletonData.h"

// All skeletons that were used so far, by name. Each is loaded at the first request.
struct SkeletonAnimDataManager {
  static SkeletonPtr GetData(const std::string& resourceName,
                             const std::string& archiveName);  // none when it doesn't exist
};
