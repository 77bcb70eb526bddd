/*
 * Opens an archive from bytes: it waits for the archives that this one needs, gets the bytes from
 * a `HotBytesLoader` and gives them to a `KAssetBundleParser`. Both modes go through the routine
 * `Run`, which passes the mode on to the loaders it starts. The needed archives are held until
 * `DoDispose`.
 */
#include "engine/loaders/KAssetBundleLoader.h"

#include "engine/loaders/HotBytesLoader.h"
#include "engine/loaders/KResourceModule.h"
#include "platform/base/Text.h"

namespace KelEngine {

Event<std::string> KAssetBundleLoader::NewAssetBundleLoaderEvent;
Event<KAssetBundleLoader*> KAssetBundleLoader::AssetBundlerLoaderErrorEvent;

std::shared_ptr<KAssetBundleLoader> KAssetBundleLoader::Load(const std::string& url,
                                                             const CAssetBundleLoaderDelegate& callback,
                                                             LoaderMode loaderMode)
{
  return AutoNew(url, loaderMode, callback, &KAssetBundleLoader::Bundle);
}

void KAssetBundleLoader::Init(LoaderMode mode)
{
  NewAssetBundleLoaderEvent(Url());
  const auto self = std::static_pointer_cast<KAssetBundleLoader>(shared_from_this());
  KResourceModule::Instance()->StartRoutine(Run(self, mode));
}

Routine KAssetBundleLoader::Run(std::shared_ptr<KAssetBundleLoader> loader, LoaderMode mode)
{
  const std::string name = Text::ToLower(loader->Url());
  for (const std::string& needed : KAssetBundleFileLoader::DependenciesOf(name)) {
    loader->depLoaders_.push_back(Load(needed, {}, mode));
  }
  for (size_t i = 0; i < loader->depLoaders_.size(); i++) {
    while (!loader->depLoaders_[i]->IsCompleted()) co_await Frame();
  }

  const auto bytes = HotBytesLoader::Load(name, mode);
  while (!bytes->IsCompleted()) {
    // Reading the bytes is the first half of the progress: 0.6 of the bytes shows as 0.3.
    loader->SetProgress(bytes->Progress() / 2);
    co_await Frame();
  }
  if (bytes->IsSuccess()) {
    loader->SetProgress(0.5f);
    loader->parser_.emplace(loader->Url(), bytes->Bytes());
  } else {
    AssetBundlerLoaderErrorEvent(loader.get());
  }
  // The parser got its own copy of the bytes, so their loader can go before the archive is open.
  bytes->Release();
  while (loader->parser_ && !loader->parser_->IsFinished() && !loader->IsReadyDisposed()) co_await Frame();
  // The wait also stops when nobody uses the loader any more, so there may be no archive yet.
  loader->OnFinish(loader->Bundle() != nullptr);
}

void KAssetBundleLoader::DoDispose()
{
  if (parser_) parser_->Dispose(false);
  parser_.reset();
  for (const auto& loader : std::exchange(depLoaders_, {})) loader->Release();
}

}  // namespace KelEngine
