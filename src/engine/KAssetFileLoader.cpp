/*
 * Loads a single asset, either from the built-in resources or out of an archive of its own, as the
 * setting `IsLoadAssetBundle` says. `Init` hands the work to the routine `Run` in both modes; the
 * mode is passed on to the loader of the archive. That loader is held as long as the asset is in
 * use, and let go on failure or disposal.
 */
#include "engine/KAssetFileLoader.h"

#include "engine/AppEngine.h"
#include "engine/KEngineExtensions.h"
#include "engine/KResourceModule.h"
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
  const auto self = std::static_pointer_cast<KAssetFileLoader>(shared_from_this());
  KResourceModule::Instance()->StartRoutine(Run(self, mode));
}

Routine KAssetFileLoader::Run(std::shared_ptr<KAssetFileLoader> loader, LoaderMode mode)
{
  // Cuts off the last ending: "goodssprite_package/50010001f.png.unity3d" becomes a path ending in
  // ".png", and the name is "50010001f.png". Without a slash the whole path is the name.
  const std::string path = loader->Url().substr(0, loader->Url().rfind('.'));
  const std::string name = Text::ToLower(path.substr(path.rfind('/') + 1));
  if (KEngineExtensions::ToInt32(AppEngine::GetConfig("KelEngine", "IsLoadAssetBundle")) == 0) {
    loader->asset_ = Assets::LoadResource(path);
  } else {
    loader->bundleLoader_ = KAssetBundleFileLoader::Load(loader->Url(), {}, mode);
    while (!loader->bundleLoader_->IsCompleted() && !loader->IsReadyDisposed()) co_await Frame();
    if (loader->bundleLoader_->IsSuccess()) {
      loader->asset_ = loader->bundleLoader_->Bundle()->Load(name);
    } else {
      loader->LetGo();
    }
  }
  if (loader->asset_) loader->asset_->name = Format("{0}~{1}", {name, loader->Url()});
  // The asset decides, not the archive: one that opens but holds nothing of this name counts as a
  // failure.
  loader->OnFinish(loader->asset_ != nullptr);
}

void KAssetFileLoader::LetGo()
{
  // The member is emptied before the release, so a failed load that is disposed of later doesn't
  // release its archive twice.
  if (bundleLoader_) std::exchange(bundleLoader_, nullptr)->Release(IsBeenReleaseNow());
}

void KAssetFileLoader::DoDispose()
{
  asset_ = nullptr;
  LetGo();
}

}  // namespace KelEngine
