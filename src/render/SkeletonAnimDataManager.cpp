/*
 * Loads a skeleton from its archive at the first request and answers later requests from a map.
 */
#include "render/SkeletonAnimDataManager.h"

#include <unordered_map>

#include "engine/loaders/KResourceModule.h"
#include "platform/assets/Assets.h"

SkeletonPtr SkeletonAnimDataManager::GetData(const std::string& resourceName, const std::string& archiveName)
{
  static std::unordered_map<std::string, SkeletonPtr> known;
  const auto found = known.find(resourceName);
  if (found != known.end()) return found->second;
  const std::string path = "Skeletons/" + (archiveName.empty() ? resourceName : archiveName) + ".skeleton";
  const bool isThere = KelEngine::KResourceModule::Exists(path + ".unity3d");
  // A skeleton without an archive is stored as null too, so its absence is looked up only once.
  return known[resourceName] = isThere ? Assets::Load<SkeletonData>(path) : nullptr;
}
