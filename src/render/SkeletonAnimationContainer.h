#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/skeleton/SkeletonData.h"

// Holds the skeletons of several characters, of which one is shown at a time.
class SkeletonAnimationContainer : public Component {
  REFLECTED
 public:
  std::vector<SkeletonPtr> Assets;

  // The one named by the first of two texts; none for any other number of them.
  SkeletonPtr GetSkeletonDataAsset(const std::vector<std::string>& pair) const;
};
