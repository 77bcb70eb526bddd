/*
 * Collects the pictures of all sheets into one map at Awake, from which the other methods answer
 * by name.
 */
#include "render/TPSpritesManager.h"

#include <cstdlib>

#include "platform/base/Log.h"

REFLECT(TPSpritesManager, Component, sheets)

void TPSpritesManager::Awake()
{
  for (const AtlasPtr& sheet : sheets) {
    if (!sheet) {
      Log::Write(Log::Level::Error, "a sheet of map pictures is missing");
      continue;
    }
    // The first picture of a name wins. The index is the map's size before the insertion, so
    // duplicates leave no gaps.
    for (const ImagePtr& picture : sheet->images)
      pictures_.try_emplace(picture->name, Picture{picture, static_cast<int>(pictures_.size())});
  }
  IsLoaded = true;
}

ImagePtr TPSpritesManager::GetSprite(const std::string& name) const
{
  const auto found = pictures_.find(name);
  return found == pictures_.end() ? nullptr : found->second.image;
}

int TPSpritesManager::GetIndex(const std::string& name) const
{
  const auto found = pictures_.find(name);
  return found == pictures_.end() ? -1 : found->second.index;
}

std::string TPSpritesManager::ShapeOf(const std::string& name, int number) const
{
  const auto shape = [&](int which) { return which == 1 ? name : name + "-" + std::to_string(which); };
  // Counting stops at the first missing number. With "oak", "oak-2" and "oak-3" the count is 3, so
  // 7 gives 7 % 3 = 1 and "oak-2"; -7 gives the same.
  int count = 1;
  while (pictures_.contains(shape(count + 1))) count++;
  return shape(1 + std::abs(number % count));
}
