/*
 * Wraps a file loader: Init starts it, its result finishes this loader, and DoDispose gives it
 * back.
 */
#include "engine/KStaticAssetLoader.h"

namespace KelEngine {

std::shared_ptr<KStaticAssetLoader> KStaticAssetLoader::Load(
    const std::string& url, KAssetFileLoader::AssetFileBridgeDelegate callback, LoaderMode loaderMode)
{
  const auto loader = AutoNew<KStaticAssetLoader>(url, loaderMode, {});
  if (callback) {
    loader->AddCallback(
        [callback, self = loader.get()](bool isOk) { callback(isOk, isOk ? self->TheAsset() : nullptr); });
  }
  return loader;
}

void KStaticAssetLoader::Init(LoaderMode mode)
{
  // Set before the callback is added, since TheAsset() reads `file_` when the result arrives.
  file_ = KAssetFileLoader::Load(Url(), {}, mode);
  file_->AddCallback([self = std::static_pointer_cast<KStaticAssetLoader>(shared_from_this())](bool isOk) {
    self->Finish(isOk);
  });
}

// `file_` is emptied before the release, so a second call releases nothing.
void KStaticAssetLoader::DoDispose()
{
  // The asset itself is the file loader's, which may have other holders.
  if (file_) std::exchange(file_, nullptr)->Release(isBeenReleaseNow());
}

}  // namespace KelEngine
