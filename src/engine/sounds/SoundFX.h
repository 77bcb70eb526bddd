#pragma once

#include <vector>

#include "core/basics/SingleInstance.h"
#include "engine/sounds/Sound.h"
#include "platform/audio/AudioSource.h"

// Plays the game's sounds by name, once or in a loop, and its music. With an object given, the sound plays
// through that object's audio source; if it has none, nothing plays.
class SoundFX : public SingleInstance<SoundFX> {
  REFLECTED
 public:
  struct SoundCompound {
    REFLECTED_RECORD
    Sound Type = Sound::Sound_Building_ClickDefault;
    AudioClipPtr Clip;
    bool hasTune = false;
  };
  struct BGMCompound {
    REFLECTED_RECORD
    BGM Type = BGM::BGM_Verdania;
    AudioClipPtr Clip;
  };
  std::vector<SoundCompound> fxs;
  std::vector<BGMCompound> bgms;  // only the first one is played

  void PlayFx(Sound s, const Ref<Object>& goAudioSource = {}, float vol = 1, float pitch = 1);
  void PlayLoop(Sound s, const Ref<Object>& goAudioSource = {}, float vol = 1);
  void PauseLoop(Sound s, const Ref<Object>& goAudioSource = {});  // only if that sound is playing
  void PauseLoop(const Ref<Object>& goAudioSource = {});
  void UnPauseLoop(const Ref<Object>& goAudioSource = {});
  void PauseFx(Sound s, const Ref<Object>& goAudioSource = {});
  void PauseFx(const Ref<Object>& goAudioSource = {});
  void UnPauseFx(const Ref<Object>& goAudioSource = {});
  void PlayBackgroundSound(bool isPlay);
  AudioClipPtr GetClip(Sound s) const;  // a silent clip when there is none
  // A slightly different pitch each time, but always the same for sounds with a tune.
  float NextPitch(Sound s) const;

 protected:
  void Awake() override;

 private:
  void AddMusic();
  const SoundCompound* Find(Sound s) const;
  static Ref<AudioSource> SourceOf(const Ref<Object>& object, const Ref<AudioSource>& shared);
  static void Pause(const Ref<AudioSource>& source, const std::string* onlyClip);

  Ref<AudioSource> source, loopSource, bgmSrc;
};
