#pragma once

#include <map>
#include <vector>

#include "platform/audio/AudioSource.h"

// Keeps the volume and the switch of the music and of the effects. They apply to all audio sources that were
// registered here, also to later ones.
class SoundManager {
 public:
  static constexpr int BackgroundMusicType = 1, SoundType = 2;

  struct AudioSourceInfo {
    Ref<::AudioSource> AudioSource;
    float OriginVolume = 1;  // volume and mute before it was registered; they are restored when it is removed
    bool OriginIsMute = false;
  };

  struct AudioSetting {
    float Volume = 1;
    bool IsMute = false;
  };

  static void AddAudioSource(int audioType, const Ref<AudioSource>& source);
  static void RemoveAudioSource(int audioType, const Ref<AudioSource>& source);
  static void SetVolume(int audioType, float volume);
  static float GetVolume(int audioType) { return GetSetting(audioType).Volume; }
  static void SetMute(int audioType, bool isMute);
  static bool IsMute(int audioType) { return GetSetting(audioType).IsMute; }
  static std::vector<Ref<AudioSource>> GetAudioSources(int audioType);
  // None when the source isn't registered.
  static const AudioSourceInfo* GetAudioSourceInfo(int audioType, const Ref<AudioSource>& source);

 private:
  using Sources = std::vector<AudioSourceInfo>;
  static AudioSetting& GetSetting(int audioType);
  static Sources& GetAudioSourceInfos(int audioType);  // only sources that still exist
};
