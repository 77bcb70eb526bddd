/*
 * Plays long clips through the mixer's single music slot. `heard` keeps the last stream that
 * started, and the calls for volume, pause and resume check it first, so an older stream can't
 * change the sound of a newer one.
 */
#include "platform/audio/MusicStream.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>

namespace {

Mix_Music* heard = nullptr;

}  // namespace

bool MusicStream::isFor(const AudioClip& clip)
{
  constexpr size_t bytesOfLongClips = 256 * 1024;
  return clip.bytes.size() > bytesOfLongClips;
}

MusicStream::MusicStream(const AudioClip& clip, bool loops)
    : music_(Mix_LoadMUS_RW(SDL_RWFromConstMem(clip.bytes.data(), static_cast<int>(clip.bytes.size())), 1))
{
  if (music_ && Mix_PlayMusic(music_, loops ? -1 : 1) == 0) heard = music_;
}

MusicStream::~MusicStream()
{
  if (isHeard()) heard = nullptr;
  if (music_) Mix_FreeMusic(music_);
}

float MusicStream::length() const
{
  // The mixer gives a negative duration on failure, which becomes 0 here.
  return music_ ? std::max(0.0f, static_cast<float>(Mix_MusicDuration(music_))) : 0;
}

bool MusicStream::isHeard() const
{
  // Paused music still counts as playing, so `Resume` gets past this.
  return music_ && heard == music_ && Mix_PlayingMusic();
}

void MusicStream::SetVolume(int volume)
{
  if (isHeard()) Mix_VolumeMusic(volume);
}

void MusicStream::Pause()
{
  if (isHeard()) Mix_PauseMusic();
}

void MusicStream::Resume()
{
  if (isHeard()) Mix_ResumeMusic();
}
