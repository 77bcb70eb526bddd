/*
 * Wraps a loaded texture in an image that covers the whole of it, once the base class reports that
 * the file is there.
 */
#include "engine/loaders/KSpriteLoader.h"

namespace KelEngine {

std::shared_ptr<KSpriteLoader> KSpriteLoader::Load(const std::string& path,
                                                   const CSpriteLoaderDelegate& callback)
{
  return AutoNew(path, LoaderMode::Async, callback, &KSpriteLoader::Asset);
}

void KSpriteLoader::OnFileLoaded(bool isOk)
{
  asset_ = Image::Whole(std::dynamic_pointer_cast<Texture>(file_->Asset()));
  OnFinish(isOk);
}

void KSpriteLoader::DoDispose()
{
  // The image is let go first, then the base class releases the file that its texture came from.
  asset_ = nullptr;
  KTypedAssetLoader::DoDispose();
}

}  // namespace KelEngine
