/*
 * Reads a content file into memory, straight from disk in `Sync` mode and through a `KWWWLoader`
 * otherwise. A path that the resource module doesn't know fails before anything is read.
 */
#include "engine/loaders/HotBytesLoader.h"

#include "core/basics/FileManager.h"
#include "engine/loaders/KResourceModule.h"
#include "platform/device/Files.h"

namespace KelEngine {

std::shared_ptr<HotBytesLoader> HotBytesLoader::Load(const std::string& path, LoaderMode loaderMode)
{
  return AutoNew<HotBytesLoader>(path, loaderMode);
}

void HotBytesLoader::Init(LoaderMode mode)
{
  if (!KResourceModule::ContainsResourceUrl(Url())) return OnFinish(false);
  if (mode == LoaderMode::Sync) {
    auto bytes = Files::Read(KResourceModule::GetResourceFullPath(Url()));
    if (bytes) bytes_ = std::move(*bytes);
    return OnFinish(bytes.has_value());
  }
  www_ = KWWWLoader::Load(Kel::FileManager::WWWPath(KResourceModule::BundlesPathRelative + Url()));
  // The callback holds the loader, so that it still exists when the bytes arrive.
  const auto self = std::static_pointer_cast<HotBytesLoader>(shared_from_this());
  www_->AddCallback([self](bool isOk) {
    if (isOk) self->bytes_ = self->www_->Www()->text();
    self->OnFinish(isOk);
  });
}

void HotBytesLoader::DoDispose()
{
  bytes_.clear();
  // There is only an inner loader after an asynchronous load.
  if (www_) std::exchange(www_, nullptr)->Release(IsBeenReleaseNow());
}

}  // namespace KelEngine
