/*
 * Gives typed access to a sound file, with one loader for all users of its path.
 */
#pragma once

#include "engine/loaders/KTypedAssetLoader.h"
#include "platform/audio/AudioClip.h"

namespace KelEngine {

// A shared sound.
class KAudioLoader : public KTypedAssetLoader {
 public:
  static std::shared_ptr<KAudioLoader> Load(
      const std::string& url, const Delegate<void(bool isOk, const AudioClipPtr& clip)>& callback = {});
  // None while nothing is loaded.
  AudioClipPtr ResultAudioClip() const;
};

}  // namespace KelEngine
