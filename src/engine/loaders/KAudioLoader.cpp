/*
 * Loads a sound through the shared loader of its path and passes it to the callback when the load
 * ends.
 */
#include "engine/loaders/KAudioLoader.h"

namespace KelEngine {

std::shared_ptr<KAudioLoader> KAudioLoader::Load(
    const std::string& url, const Delegate<void(bool isOk, const AudioClipPtr& clip)>& callback)
{
  return AutoNew(url, LoaderMode::Async, callback, &KAudioLoader::ResultAudioClip);
}

AudioClipPtr KAudioLoader::ResultAudioClip() const
{
  // An asset of another type gives none.
  return file_ ? std::dynamic_pointer_cast<AudioClip>(file_->Asset()) : nullptr;
}

}  // namespace KelEngine
