/*
 * Opens an archive after asking for those that the manifest lists for it. `Load` gets a loader
 * from `AutoNew`, and `Init` calls `Load` again for each needed archive before it opens its own,
 * at once or in a routine. The manifest is shared by all loaders, read at the first need and kept
 * until `ClearData`. Each loader holds the needed ones until it is disposed of.
 */
#include "engine/KAssetBundleFileLoader.h"

#include <map>
#include <optional>

#include "engine/KResourceModule.h"
#include "platform/base/Text.h"

namespace KelEngine {

namespace {

using Manifest = std::map<std::string, std::vector<std::string>>;
// Empty means not read yet. A list that couldn't be read is kept as one without entries, so it
// isn't tried again before `ClearData`.
std::optional<Manifest> manifest;

// Lines "archive: archive, archive", all that it needs, also by way of others.
Manifest ReadManifest()
{
  Manifest read;
  const auto archive = Archive::Open(KAssetBundleFileLoader::AssetBundleFormatPath("BundleResources"));
  const auto text = archive ? archive->Read("AssetBundleManifest") : std::nullopt;
  if (!text) return read;
  for (const std::string& line : Text::Split(*text, "\n")) {
    // "a: b, c" gives the key "a" with "b" and "c"; a line without a colon is skipped, and "a:"
    // gives a key that needs nothing.
    const size_t colon = line.find(':');
    if (colon == line.npos) continue;
    auto& needed = read[std::string(Text::Trim(line.substr(0, colon)))];
    for (const std::string& name : Text::Split(line.substr(colon + 1), ",")) {
      if (!Text::Trim(name).empty()) needed.emplace_back(Text::Trim(name));
    }
  }
  return read;
}

}  // namespace

std::shared_ptr<KAssetBundleFileLoader> KAssetBundleFileLoader::Load(const std::string& url,
                                                                     Callback callback, LoaderMode loaderMode)
{
  const auto loader = AutoNew<KAssetBundleFileLoader>(url, loaderMode, {});
  // Takes a plain pointer, since a shared one inside the loader's own callback would make the
  // loader hold itself.
  if (callback)
    loader->AddCallback([callback, self = loader.get()](bool isOk) { callback(isOk, self->Bundle()); });
  return loader;
}

void KAssetBundleFileLoader::ClearData()
{
  manifest.reset();
}

std::string KAssetBundleFileLoader::AssetBundleFormatPath(const std::string& path)
{
  return KResourceModule::GetResourceFullPath(path);
}

void KAssetBundleFileLoader::Init(LoaderMode mode)
{
  if (!manifest) manifest = ReadManifest();
  // The address is put in lower case but the keys are taken as they stand, so only keys in lower
  // case can match. An archive without an entry is opened as one that needs nothing.
  const auto entry = manifest->find(Text::ToLower(Url()));
  if (entry != manifest->end()) {
    for (const std::string& name : entry->second) needed_.push_back(Load(name, {}, mode));
  }
  const auto self = std::static_pointer_cast<KAssetBundleFileLoader>(shared_from_this());
  // The routine gets a shared pointer, which keeps the loader alive while it waits.
  if (mode == LoaderMode::Async) return KResourceModule::Instance()->StartRoutine(Open(self));
  bundle_ = Archive::Open(AssetBundleFormatPath(Text::ToLower(Url())));
  Finish(bundle_ != nullptr);
}

Routine KAssetBundleFileLoader::Open(std::shared_ptr<KAssetBundleFileLoader> loader)
{
  for (size_t i = 0; i < loader->needed_.size(); i++) {
    while (!loader->needed_[i]->IsCompleted()) co_await Frame();
  }
  const std::string file = AssetBundleFormatPath(Text::ToLower(loader->Url()));
  const Operation opening = Archive::OpenAsync(
      file, [loader](std::shared_ptr<Archive> archive) { loader->bundle_ = std::move(archive); });
  co_await opening;
  // Only its own archive decides the result: a needed one that failed has completed too, and
  // doesn't make this one fail.
  loader->Finish(loader->bundle_ != nullptr);
}

void KAssetBundleFileLoader::DoDispose()
{
  if (bundle_) bundle_->Unload(true);
  bundle_ = nullptr;
  // Gives back the loads made in `Init`. The list is emptied first, so a second pass would release
  // nothing twice.
  for (const auto& loader : std::exchange(needed_, {})) loader->Release();
}

}  // namespace KelEngine
