/*
 * Gives scripts single assets, either from an archive named after the asset or from a larger
 * archive that is shared by many requests. For the second kind a map remembers each archive by its
 * path. The first request opens it, requests that come meanwhile wait in the entry's list, and
 * later ones are answered at once.
 */
#include "engine/loaders/ResourceManager.h"

#include "engine/loaders/KStaticAssetLoader.h"
#include "platform/assets/Template.h"

namespace Kel {

// Both overloads have the same name, so each is registered with its full parameter list.
REFLECT(ResourceManager, Component,
        (LoadResource, OVERLOAD(LoadResource, void, const std::string&, const Callback&)),
        (LoadResource, OVERLOAD(LoadResource, void, const std::string&, const std::string&, const Callback&)))

namespace {

constexpr const char* ending = ".unity3d";

Value ForScripts(const AssetPtr& asset)
{
  const auto made = std::dynamic_pointer_cast<Template>(asset);
  return made ? Value(made->root) : Value(asset);
}

// When several names contain the text, the last one is used.
Value GetAsset(const std::shared_ptr<Archive>& archive, const std::string& abName)
{
  AssetPtr found = archive ? archive->Load(abName) : nullptr;
  // An exact name wins. The search through all names runs only when the archive is open and has no
  // such asset.
  if (found || !archive) return ForScripts(found);
  for (const auto& asset : archive->LoadAll()) {
    if (asset->name.find(abName) != std::string::npos) found = asset;
  }
  return ForScripts(found);
}

}  // namespace

void ResourceManager::LoadResource(const std::string& abName, const Callback& callBack)
{
  // The result flag isn't passed on; scripts see a failure by the empty value. The name "shop"
  // loads "shop.unity3d".
  KelEngine::KStaticAssetLoader::Load(
      abName + ending, [callBack](bool, const AssetPtr& asset) { callBack(ForScripts(asset)); });
}

void ResourceManager::LoadResource(const std::string& packName, const std::string& abName,
                                   const Callback& callBack)
{
  const std::string assetPath = packName + ending;
  const auto known = assetCacheList.find(assetPath);
  if (known != assetCacheList.end()) {
    AsssetBundleRes& res = known->second;
    if (res.IsComplete()) return callBack(GetAsset(res.assetBundle, abName));
    // The archive is still opening, so the request is answered later by `CallBackAssetBundle`.
    return res.callBackList.push_back({abName, callBack});
  }
  // The entry must exist before loading starts, so that a second request for this archive waits
  // instead of opening it again.
  assetCacheList[assetPath] = {};
  const auto loader = KelEngine::KAssetBundleFileLoader::Load(assetPath);
  loader->AddCallback([this, loader, abName, callBack](bool isOk) {
    // Requests that waited are answered here, before the one that started the load.
    CallBackAssetBundle(loader->Url(), loader->Bundle());
    callBack(GetAsset(loader->Bundle(), abName));
    // After a success the loader isn't released, which keeps the archive for later requests.
    if (!isOk) loader->Release();
  });
}

// Forget an archive that can't be opened, so that the next request tries again.
void ResourceManager::CallBackAssetBundle(const std::string& assetPath,
                                          const std::shared_ptr<Archive>& assetBundle)
{
  AsssetBundleRes& res = assetCacheList[assetPath];
  // The list is taken out first, because the entry may be erased below and a callback may ask for
  // further assets. The map is up to date before the first callback runs.
  const auto waiting = std::exchange(res.callBackList, {});
  res.assetBundle = assetBundle;
  if (!assetBundle) assetCacheList.erase(assetPath);
  for (const auto& [abName, callBack] : waiting) callBack(GetAsset(assetBundle, abName));
}

}  // namespace Kel
