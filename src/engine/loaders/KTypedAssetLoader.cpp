/*
 * Connects a typed loader to the shared file loader beneath it.
 */
#include "engine/loaders/KTypedAssetLoader.h"

namespace KelEngine {

void KTypedAssetLoader::Init(LoaderMode mode)
{
  file_ = KAssetFileLoader::Load(Url(), {}, mode);
  const auto self = std::static_pointer_cast<KTypedAssetLoader>(shared_from_this());
  // Added only after `file_` is set, because `OnFileLoaded` may read it even if the callback runs
  // at once.
  file_->AddCallback([self](bool isOk) { self->OnFileLoaded(isOk); });
}

void KTypedAssetLoader::DoDispose()
{
  // The member is emptied before the release, so a second disposal does nothing.
  if (file_) std::exchange(file_, nullptr)->Release(IsBeenReleaseNow());
}

}  // namespace KelEngine
