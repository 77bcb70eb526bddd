/*
 * Loads one asset, from its archive or as a loose file, depending on a setting. Both ways end in
 * `Take`, which names the asset, stores it and ends the load. The loader of the archive is held
 * until `DoDispose`, or let go at once when the archive can't be used.
 */
#include "engine/loaders/KAssetFileLoader.h"

#include "engine/loaders/AppEngine.h"
#include "engine/tools/KEngineExtensions.h"
#include "platform/assets/Assets.h"
#include "platform/base/Format.h"
#include "platform/base/Text.h"

namespace KelEngine {

std::shared_ptr<KAssetFileLoader> KAssetFileLoader::Load(const std::string& path,
                                                         const AssetFileBridgeDelegate& callback,
                                                         LoaderMode loaderMode)
{
  return AutoNew(path, loaderMode, callback, &KAssetFileLoader::Asset);
}

void KAssetFileLoader::Init(LoaderMode mode)
{
  if (KEngineExtensions::ToInt32(AppEngine::GetConfig("KelEngine", "IsLoadAssetBundle")) == 0) {
    // A loose file is loaded at once, whatever the mode.
    return Take(Assets::LoadResource(Url().substr(0, Url().rfind('.'))));
  }
  bundleLoader_ = KAssetBundleFileLoader::Load(Url(), {}, mode);
  const auto self = std::static_pointer_cast<KAssetFileLoader>(shared_from_this());
  bundleLoader_->AddCallback([self](bool isOk) { self->OnBundleLoaded(isOk); });
}

void KAssetFileLoader::OnBundleLoaded(bool isOk)
{
  if (isOk && !IsReadyDisposed()) return Take(bundleLoader_->Bundle()->Load(AssetName()));
  LetGo();
  OnFinish(false);
}

void KAssetFileLoader::Take(AssetPtr asset)
{
  // For example "uimask.prefab~Views/UIMask.prefab.unity3d".
  if (asset) asset->name = Format("{0}~{1}", {AssetName(), Url()});
  asset_ = std::move(asset);
  OnFinish(asset_ != nullptr);
}

std::string KAssetFileLoader::AssetName() const
{
  // Without a slash `rfind` gives `npos`, and adding 1 makes it 0, so the whole path is the file
  // name.
  const std::string file = Url().substr(Url().rfind('/') + 1);
  return Text::ToLower(file.substr(0, file.rfind('.')));
}

void KAssetFileLoader::LetGo()
{
  if (bundleLoader_) std::exchange(bundleLoader_, nullptr)->Release(IsBeenReleaseNow());
}

void KAssetFileLoader::DoDispose()
{
  // The asset goes first, since releasing the archive may unload it.
  asset_ = nullptr;
  LetGo();
}

}  // namespace KelEngine
