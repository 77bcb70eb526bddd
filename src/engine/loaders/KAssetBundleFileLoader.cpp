/*
 * Opens an archive file together with the archives that it needs. Which ones those are comes from
 * a manifest that is read on first use and kept until `ClearData`. In `Sync` mode `Init` opens
 * everything before it returns; otherwise the routine `Open` waits for the needed archives and
 * then opens its own. The needed loaders are held until `DoDispose`.
 */
#include "engine/loaders/KAssetBundleFileLoader.h"

#include <map>
#include <optional>

#include "core/basics/FileManager.h"
#include "engine/loaders/KResourceModule.h"
#include "engine/tools/KelEngineDef.h"
#include "platform/base/Text.h"

namespace KelEngine {

namespace {

using Manifest = std::map<std::string, std::vector<std::string>>;
// Unset means not read yet. A failed read leaves an empty map, which counts as read, so it isn't
// tried again before `ClearData`.
std::optional<Manifest> manifest;

// Lines "archive: archive, archive". They name all archives that one needs, including those that its own
// needs need.
Manifest ReadManifest()
{
  Manifest read;
  const auto archive =
      Archive::Open(KAssetBundleFileLoader::AssetBundleFormatPath(KelEngineDef::ResourcesBuildDir));
  const auto text = archive ? archive->Read("AssetBundleManifest") : std::nullopt;
  if (!text) return read;
  for (const std::string& line : Text::Split(*text, "\n")) {
    const size_t colon = line.find(':');
    if (colon == line.npos) continue;
    // "a: b, c" gives "a" the needs "b" and "c". "a:" gives it an empty list, as blank names are
    // dropped below.
    auto& needed = read[std::string(Text::Trim(line.substr(0, colon)))];
    for (const std::string& name : Text::Split(line.substr(colon + 1), ",")) {
      if (!Text::Trim(name).empty()) needed.emplace_back(Text::Trim(name));
    }
  }
  return read;
}

}  // namespace

std::shared_ptr<KAssetBundleFileLoader> KAssetBundleFileLoader::Load(const std::string& url,
                                                                     const Callback& callback,
                                                                     LoaderMode loaderMode)
{
  return AutoNew(url, loaderMode, callback, &KAssetBundleFileLoader::Bundle);
}

void KAssetBundleFileLoader::ClearData()
{
  manifest.reset();
}

std::vector<std::string> KAssetBundleFileLoader::DependenciesOf(const std::string& url)
{
  if (!manifest) manifest = ReadManifest();
  // Only the name looked up is put in lower case, so the manifest itself must use lower case
  // names.
  const auto entry = manifest->find(Text::ToLower(url));
  return entry == manifest->end() ? std::vector<std::string>() : entry->second;
}

std::string KAssetBundleFileLoader::AssetBundleFormatPath(const std::string& path)
{
  return Kel::FileManager::FilePath(KResourceModule::BundlesPathRelative + path);
}

std::shared_ptr<Archive> KAssetBundleFileLoader::LoadFromFile(const std::string& path)
{
  return Archive::Open(AssetBundleFormatPath(path));
}

Operation KAssetBundleFileLoader::LoadFromFileAsync(const std::string& path,
                                                    Delegate<void(std::shared_ptr<Archive>)> then)
{
  return Archive::OpenAsync(AssetBundleFormatPath(path), std::move(then));
}

void KAssetBundleFileLoader::Init(LoaderMode mode)
{
  // The needed archives go through `Load` too, so archives with a common need share one loader for
  // it.
  for (const std::string& name : DependenciesOf(Url())) depLoaders_.push_back(Load(name, {}, mode));
  const auto self = std::static_pointer_cast<KAssetBundleFileLoader>(shared_from_this());
  // The routine takes the pointer along, which keeps the loader alive until the archive is open.
  if (mode == LoaderMode::Async) return KResourceModule::Instance()->StartRoutine(Open(self));
  bundle_ = LoadFromFile(Text::ToLower(Url()));
  OnFinish(bundle_ != nullptr);
}

Routine KAssetBundleFileLoader::Open(std::shared_ptr<KAssetBundleFileLoader> loader)
{
  for (size_t i = 0; i < loader->depLoaders_.size(); i++) {
    while (!loader->depLoaders_[i]->IsCompleted()) co_await Frame();
  }
  const Operation opening =
      LoadFromFileAsync(Text::ToLower(loader->Url()),
                        [loader](std::shared_ptr<Archive> archive) { loader->bundle_ = std::move(archive); });
  co_await opening;
  // Only its own archive decides the result. A needed archive that failed is waited for, but
  // doesn't make this load fail.
  loader->OnFinish(loader->bundle_ != nullptr);
}

void KAssetBundleFileLoader::DisposeBundle(bool unloadAllLoadedObjects)
{
  // The pointer is cleared at the same time, so `DoDispose` does nothing here when the archive was
  // closed earlier.
  if (bundle_) std::exchange(bundle_, nullptr)->Unload(unloadAllLoadedObjects);
}

void KAssetBundleFileLoader::DoDispose()
{
  // This also unloads the objects that came from the archive, so users must hold the loader as
  // long as they use them. The archive is closed before those it needs are released.
  DisposeBundle(true);
  for (const auto& loader : std::exchange(depLoaders_, {})) loader->Release();
}

}  // namespace KelEngine
