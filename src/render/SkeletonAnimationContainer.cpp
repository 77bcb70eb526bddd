/*
 * Looks up a skeleton by its asset name without the ending.
 */
#include "render/SkeletonAnimationContainer.h"

#include <algorithm>

#include "platform/base/Reflection.h"

REFLECT(SkeletonAnimationContainer, Component, Assets)

SkeletonPtr SkeletonAnimationContainer::GetSkeletonDataAsset(const std::vector<std::string>& pair) const
{
  if (pair.size() != 2) return {};
  const auto found = std::find_if(Assets.begin(), Assets.end(), [&](const SkeletonPtr& asset) {
    // The name counts up to its first dot: "fox.skeleton" matches "fox". A name without a dot
    // counts whole.
    return asset && asset->name.substr(0, asset->name.find('.')) == pair[0];
  });
  return found == Assets.end() ? nullptr : *found;
}
