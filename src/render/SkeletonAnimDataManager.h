#pragma once

#include <string>

#include "platform/skeleton/SkeletonData.h"

// The skeletons that were used so far, by name. Loaded when first asked for.
struct SkeletonAnimDataManager {
  static SkeletonPtr GetData(const std::string& resourceName,
                             const std::string& archiveName);  // none: no such
};
