/*
 * Passes the caller's mode on, where the sprite and texture loaders always ask for asynchronous
 * loading.
 */
#include "engine/loaders/KStaticAssetLoader.h"

namespace KelEngine {

std::shared_ptr<KStaticAssetLoader> KStaticAssetLoader::Load(
    const std::string& url, const KAssetFileLoader::AssetFileBridgeDelegate& callback, LoaderMode loaderMode)
{
  return AutoNew(url, loaderMode, callback, &KStaticAssetLoader::TheAsset);
}

}  // namespace KelEngine
