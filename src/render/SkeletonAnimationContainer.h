#pragma once

#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/skeleton/SkeletonData.h"

// Holds the skeletons of several characters. One of them is shown at a time.
class SkeletonAnimationContainer : public Component {
  REFLECTED
 public:
  std::vector<SkeletonPtr> Assets;

  // The skeleton that the first of two texts names. None when there are not exactly two.
  SkeletonPtr GetSkeletonDataAsset(const std::vector<std::string>& pair) const;
};
