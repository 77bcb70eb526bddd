#pragma once

#include <map>
#include <vector>

#include "platform/audio/AudioSource.h"

// Keeps the volume and the switch of music and effects, and applies them to all sources that were entered
// here, also to those entered later.
class SoundManager {
 public:
  static constexpr int BackgroundMusicType = 1, SoundType = 2;

  struct AudioSourceInfo {
    Ref<AudioSource> Source;
    float OriginVolume = 1;  // as it came; it gets both back when it leaves
    bool OriginIsMute = false;
  };

  static void AddAudioSource(int audioType, const Ref<AudioSource>& source);
  static void RemoveAudioSource(int audioType, const Ref<AudioSource>& source);
  static void SetVolume(int audioType, float volume);
  static float GetVolume(int audioType) { return GetSetting(audioType).Volume; }
  static void SetMute(int audioType, bool isMute);
  static bool IsMute(int audioType) { return GetSetting(audioType).IsMute; }
  static std::vector<Ref<AudioSource>> GetAudioSources(int audioType);
  static const AudioSourceInfo* GetAudioSourceInfo(int audioType, const Ref<AudioSource>& source);  // or none

 private:
  struct AudioSetting {
    float Volume = 1;
    bool IsMute = false;
  };
  using Sources = std::vector<AudioSourceInfo>;
  static AudioSetting& GetSetting(int audioType);
  static Sources& GetAudioSourceInfos(int audioType);  // those that still exist
};
