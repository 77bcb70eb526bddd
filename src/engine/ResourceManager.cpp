/*
 * Serves scripts with assets by name. A request names either a file with one asset or an archive
 * and an asset in it; the loader's answer passes through `ForScripts` on its way to the callback.
 */
#include "engine/ResourceManager.h"

#include "engine/KStaticAssetLoader.h"
#include "platform/assets/Template.h"

namespace Kel {

REFLECT(ResourceManager, Component,
        (LoadResource, OVERLOAD(LoadResource, void, const std::string&, const Callback&)),
        (LoadResource, OVERLOAD(LoadResource, void, const std::string&, const std::string&, const Callback&)))

namespace {

constexpr const char* ending = ".unity3d";

// A null asset fails the cast too and goes on as a value of the null pointer.
Value ForScripts(const AssetPtr& asset)
{
  const auto made = std::dynamic_pointer_cast<Template>(asset);
  return made ? Value(made->root) : Value(asset);
}

// Of several that have the text in their names the last one is meant.
AssetPtr GetAsset(Archive& archive, const std::string& abName)
{
  if (const auto asset = archive.Load(abName)) return asset;
  AssetPtr found;
  for (const auto& asset : archive.LoadAll()) {
    // There is no break on purpose of that rule: for "rose" among "rose_a" and "rose_b" the loop
    // ends with "rose_b".
    if (asset->name.find(abName) != std::string::npos) found = asset;
  }
  return found;
}

}  // namespace

void ResourceManager::LoadResource(const std::string& abName, const Callback& callBack)
{
  KelEngine::KStaticAssetLoader::Load(
      abName + ending, [callBack](bool, const AssetPtr& asset) { callBack(ForScripts(asset)); });
}

void ResourceManager::LoadResource(const std::string& packName, const std::string& abName,
                                   const Callback& callBack)
{
  // The name and the callback are captured as copies, because the answer may come after this
  // method has returned.
  KelEngine::KAssetBundleFileLoader::Load(
      packName + ending, [abName, callBack](bool, const std::shared_ptr<Archive>& archive) {
        callBack(archive ? ForScripts(GetAsset(*archive, abName)) : Value());
      });
}

}  // namespace Kel
