/*
 * Plays effects and loops through two shared audio sources, or through the source of a given
 * object, and the music through a third. Sources are registered with `SoundManager` before they
 * play, so that the player's volume and switch reach them. Clips come from `fxs`, where a row
 * without a clip counts as missing. `Awake` must run first, as it creates the shared sources and
 * finds or makes the one for music.
 */
#include "engine/sounds/SoundFX.h"

#include <algorithm>
#include <random>

#include "core/news/SessionParts.h"
#include "engine/sounds/SoundManager.h"
#include "engine/tools/KAsync.h"
#include "platform/audio/Voice.h"

REFLECT_RECORD(SoundFX::SoundCompound, Type, Clip, hasTune)
REFLECT_RECORD(SoundFX::BGMCompound, Type, Clip)
REFLECT(SoundFX, Component, fxs, bgms)

namespace {

constexpr float musicVolume = 0.85f;

// This pauses whatever plays on the shared loop source. Loops on the sources of other objects go
// on.
REGISTER SessionParts::Step(SessionStep::PauseLoopingSound,
                            [](const GameInitAck*) { SoundFX::Instance()->PauseLoop(); });
REGISTER SessionParts::Step(SessionStep::PlaySpendingSound,
                            [](const GameInitAck*) { SoundFX::Instance()->PlayFx(Sound::Sound_Expend); });

}  // namespace

void SoundFX::Awake()
{
  // A dialog at the start may have asked for a sound before the sounds were loaded. Remove the silent object
  // that was made for it.
  for (const auto& other : Scene::FindComponents<SoundFX>()) {
    if (other.get() != this && other->fxs.empty()) other->object()->DestroyNow();
  }
  for (auto* made : {&source, &loopSource}) *made = object()->Add<AudioSource>();
  const auto playing = SoundManager::GetAudioSources(SoundManager::BackgroundMusicType);
  if (playing.empty()) {
    AddMusic();
  } else {
    // This source is registered already and keeps its own clip and volume, so `bgms` isn't used in
    // this case.
    bgmSrc = playing.front();  // it has played since the first picture
  }
  SoundManager::AddAudioSource(SoundManager::SoundType, source);
  SoundManager::AddAudioSource(SoundManager::SoundType, loopSource);
  // Decode all sounds in a thread, so that no frame waits for one.
  KelEngine::KAsync::Start().Thread([sounds = fxs] {
    // The thread works on its own copy of the list, so later changes to `fxs` don't disturb it.
    for (const SoundCompound& sound : sounds) {
      if (sound.Clip) Voice::Decode(*sound.Clip);
    }
  });
}

void SoundFX::AddMusic()
{
  bgmSrc = object()->Add<AudioSource>();
  if (!bgms.empty()) bgmSrc->clip = bgms.front().Clip;
  // Set before registration, because `SoundManager` records the volume at that moment as the
  // original one and scales it later.
  bgmSrc->volume = musicVolume;
  bgmSrc->loop = true;
  SoundManager::AddAudioSource(SoundManager::BackgroundMusicType, bgmSrc);
}

Ref<AudioSource> SoundFX::SourceOf(const Ref<Object>& object, const Ref<AudioSource>& shared)
{
  // The shared source is used only when no object is given. An object without a source gives none,
  // and the callers then do nothing.
  return object ? object->Get<AudioSource>() : shared;
}

void SoundFX::PlayFx(Sound s, const Ref<Object>& goAudioSource, float vol, float pitch)
{
  const auto used = SourceOf(goAudioSource, source);
  if (!used) return;
  // Does nothing for a source that is registered already, so it can be called for each sound.
  SoundManager::AddAudioSource(SoundManager::SoundType, used);
  // The two pitches are multiplied: a `pitch` of 1.2 ends up between about 1.164 and 1.236 for a
  // sound without a tune.
  used->PlayOneShot(GetClip(s), SoundManager::GetVolume(SoundManager::SoundType) * vol, pitch * NextPitch(s));
}

void SoundFX::PlayLoop(Sound s, const Ref<Object>& goAudioSource, float vol)
{
  const auto used = SourceOf(goAudioSource, loopSource);
  if (!used) return;
  // Must come before the volume is overwritten below, so that the source's own volume is recorded
  // as the original.
  SoundManager::AddAudioSource(SoundManager::SoundType, used);
  // A source holds one looping clip, so a new loop takes the place of the former one.
  used->clip = GetClip(s);
  used->loop = true;
  // With a player's volume of 0.5 and a `vol` of 0.8 this is 0.4.
  used->volume = SoundManager::GetVolume(SoundManager::SoundType) * vol;
  used->Play();
}

void SoundFX::Pause(const Ref<AudioSource>& source, const std::string* onlyClip)
{
  if (!source || !source->isPlaying()) return;
  // Without `onlyClip` any sound is paused. Otherwise the clip's name decides, so a clip must be
  // named exactly like its `Sound` value to be found.
  if (!onlyClip || (source->clip && source->clip->name == *onlyClip)) source->Pause();
}

void SoundFX::PauseLoop(Sound s, const Ref<Object>& goAudioSource)
{
  Pause(SourceOf(goAudioSource, loopSource), &EnumName(s));
}

void SoundFX::PauseLoop(const Ref<Object>& goAudioSource)
{
  Pause(SourceOf(goAudioSource, loopSource), nullptr);
}

void SoundFX::UnPauseLoop(const Ref<Object>& goAudioSource)
{
  const auto used = SourceOf(goAudioSource, loopSource);
  // A source that is playing is left alone.
  if (used && !used->isPlaying()) used->UnPause();
}

void SoundFX::PauseFx(Sound s, const Ref<Object>& goAudioSource)
{
  Pause(SourceOf(goAudioSource, source), &EnumName(s));
}

void SoundFX::PauseFx(const Ref<Object>& goAudioSource)
{
  Pause(SourceOf(goAudioSource, source), nullptr);
}

void SoundFX::UnPauseFx(const Ref<Object>& goAudioSource)
{
  const auto used = SourceOf(goAudioSource, source);
  if (used && !used->isPlaying()) used->UnPause();
}

void SoundFX::PlayBackgroundSound(bool isPlay)
{
  if (!isPlay) return bgmSrc->Stop();
  // Asking again while the music plays changes nothing, so it doesn't start over.
  if (!bgmSrc->isPlaying()) bgmSrc->Play();
}

AudioClipPtr SoundFX::GetClip(Sound s) const
{
  const SoundCompound* row = Find(s);
  // Never null: `Find` skips rows without a clip, and a missing sound gets a new, empty clip.
  return row ? row->Clip : std::make_shared<AudioClip>();
}

float SoundFX::NextPitch(Sound s) const
{
  // Random numbers of its own, as tests need the same numbers in other places.
  static std::minstd_rand numbers;
  const SoundCompound* row = Find(s);
  // Up to 3 percent lower or higher, so that repeated sounds differ a little. Unknown sounds get
  // exactly 1. The generator has its default seed, so each run of the program draws the same
  // sequence.
  return !row || row->hasTune ? 1 : std::uniform_real_distribution(0.97f, 1.03f)(numbers);
}

const SoundFX::SoundCompound* SoundFX::Find(Sound s) const
{
  const auto row =
      std::find_if(fxs.begin(), fxs.end(), [s](const auto& row) { return row.Type == s && row.Clip; });
  return row == fxs.end() ? nullptr : &*row;
}
