#include "engine/KAssetFileLoader.h"

#include "engine/KResourceModule.h"
#include "platform/base/Text.h"

namespace KelEngine {

std::shared_ptr<KAssetFileLoader> KAssetFileLoader::Load(const std::string& path,
                                                         AssetFileBridgeDelegate callback,
                                                         LoaderMode loaderMode)
{
  const auto loader = AutoNew<KAssetFileLoader>(path, loaderMode, {});
  if (callback) {
    // The loader outlives its callbacks.
    loader->AddCallback(
        [callback, self = loader.get()](bool isOk) { callback(isOk, isOk ? self->Asset() : nullptr); });
  }
  return loader;
}

void KAssetFileLoader::Init(LoaderMode mode)
{
  const auto self = std::static_pointer_cast<KAssetFileLoader>(shared_from_this());
  KResourceModule::Instance()->StartRoutine(Run(self, mode));
}

Routine KAssetFileLoader::Run(std::shared_ptr<KAssetFileLoader> loader, LoaderMode mode)
{
  loader->bundleLoader_ = KAssetBundleFileLoader::Load(loader->Url(), {}, mode);
  while (!loader->bundleLoader_->IsCompleted() && !loader->IsReadyDisposed()) co_await Frame();
  if (loader->bundleLoader_->IsSuccess()) {
    const std::string& url = loader->Url();
    const std::string file = url.substr(url.rfind('/') + 1);
    loader->asset_ = loader->bundleLoader_->Bundle()->Load(Text::ToLower(file.substr(0, file.rfind('.'))));
  }
  if (!loader->asset_) loader->LetGo();
  loader->Finish(loader->asset_ != nullptr);
}

void KAssetFileLoader::LetGo()
{
  if (bundleLoader_) std::exchange(bundleLoader_, nullptr)->Release(isBeenReleaseNow());
}

void KAssetFileLoader::DoDispose()
{
  asset_ = nullptr;
  LetGo();
}

}  // namespace KelEngine
