/*
 * Plays sounds through Voice objects: one for the clip and a list for the sounds started besides
 * it. Stop ends them by letting go of these objects. Update passes the current loudness on to them
 * and drops the shots that can go.
 */
#include "platform/audio/AudioSource.h"

#include "platform/audio/Voice.h"
#include "platform/base/Reflection.h"

REFLECT(AudioSource, Component, clip, loop, mute, playOnAwake, volume, Play, Stop)

AudioSource::AudioSource() = default;
// Stands here because unique_ptr needs the complete Voice, which the header only declares.
AudioSource::~AudioSource() = default;

void AudioSource::Play()
{
  voice_ = isOn() ? std::make_unique<Voice>(clip, Loudness(1), loop) : nullptr;
}

void AudioSource::PlayOneShot(const AudioClipPtr& shot, float scale, float pitch)
{
  if (!isOn() || !Voice::MayBegin(shot.get())) return;
  // The scale is kept, so Update can work out the loudness anew.
  shots_.push_back({std::make_unique<Voice>(shot, Loudness(scale), false, pitch), scale});
}

void AudioSource::Pause()
{
  if (voice_) voice_->Pause();
  for (Shot& shot : shots_) shot.voice->Pause();
}

void AudioSource::UnPause()
{
  if (voice_) voice_->Resume();
  for (Shot& shot : shots_) shot.voice->Resume();
}

void AudioSource::Stop()
{
  voice_ = nullptr;
  shots_.clear();
}

bool AudioSource::isPlaying() const
{
  const auto sounds = [](const Voice& voice) { return !voice.isPaused() && !voice.isOver(); };
  return (voice_ && sounds(*voice_)) ||
         std::any_of(shots_.begin(), shots_.end(), [&](const Shot& shot) { return sounds(*shot.voice); });
}

void AudioSource::OnEnable()
{
  if (playOnAwake) Play();
}

void AudioSource::Update()
{
  if (voice_) voice_->SetVolume(Loudness(1));
  std::erase_if(shots_, [](const Shot& shot) { return shot.voice->canGo(); });
  for (Shot& shot : shots_) shot.voice->SetVolume(Loudness(shot.scale));
}

void AudioSource::OnDisable()
{
  Stop();
}
