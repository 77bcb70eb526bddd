/*
 * Loads a picture through a file loader, whose asset is cast to a texture whenever it is asked
 * for.
 */
#include "engine/KTextureLoader.h"

namespace KelEngine {

std::shared_ptr<KTextureLoader> KTextureLoader::Load(const std::string& path, CTextureLoaderDelegate callback)
{
  const auto loader = AutoNew<KTextureLoader>(path, LoaderMode::Async, {});
  if (callback) {
    loader->AddCallback(
        [callback, self = loader.get()](bool isOk) { callback(isOk, isOk ? self->Asset() : nullptr); });
  }
  return loader;
}

TexturePtr KTextureLoader::Asset() const
{
  // Null before loading, after disposal, and for an asset of another kind.
  return file_ ? std::dynamic_pointer_cast<Texture>(file_->Asset()) : nullptr;
}

void KTextureLoader::Init(LoaderMode mode)
{
  file_ = KAssetFileLoader::Load(Url(), {}, mode);
  file_->AddCallback([self = std::static_pointer_cast<KTextureLoader>(shared_from_this())](bool) {
    // Success depends on the cast, not on the file's own result: an archive holding a prefab
    // loads, yet fails here.
    self->Finish(self->Asset() != nullptr);
  });
}

void KTextureLoader::DoDispose()
{
  if (file_) std::exchange(file_, nullptr)->Release(isBeenReleaseNow());
}

}  // namespace KelEngine
