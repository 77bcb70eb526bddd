#include "platform/audio/Voice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <mutex>
#include <string_view>

#include "platform/base/Clock.h"
#include "platform/base/Log.h"

namespace {

constexpr int samplesPerSecond = 44100;
struct Sample {
  std::int16_t left, right;
};

std::atomic<bool> isOpen = false;
std::mutex reading;  // the library is asked for one clip at a time

bool OpenDevice()
{
  constexpr int channels = 48;
  // A game without a window makes no noise, and so do tests.
  const char* const video = SDL_GetCurrentVideoDriver();
  const std::string_view driver = video ? video : "dummy";
  if (driver == "dummy" || driver == "offscreen") SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
  const auto open = [] {
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
           Mix_OpenAudioDevice(samplesPerSecond, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
  };
  if (!open()) {
    Log::Write(Log::Level::Info, std::string("No sound: ") + SDL_GetError());
    SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
    if (!open()) return false;
  }
  Mix_AllocateChannels(channels);
  return isOpen = true;
}

std::string AtPitch(const Mix_Chunk& chunk, float pitch)
{
  const size_t count = chunk.alen / sizeof(Sample);
  std::string result(static_cast<size_t>(static_cast<float>(count) / pitch) * sizeof(Sample), '\0');
  for (size_t i = 0; i < result.size() / sizeof(Sample); i++) {
    const size_t from = std::min(static_cast<size_t>(static_cast<double>(i) * pitch), count - 1);
    std::memcpy(&result[i * sizeof(Sample)], chunk.abuf + from * sizeof(Sample), sizeof(Sample));
  }
  return result;
}

int DeviceVolume(float volume)
{
  return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

}  // namespace

void Voice::Decode(AudioClip& clip)
{
  const std::lock_guard lock(reading);
  if (!isOpen || clip.samples || clip.bytes.empty()) return;
  SDL_RWops* const stream = SDL_RWFromConstMem(clip.bytes.data(), static_cast<int>(clip.bytes.size()));
  clip.samples.reset(Mix_LoadWAV_RW(stream, 0), [](Mix_Chunk* samples) {
    if (samples) Mix_FreeChunk(samples);
  });
  SDL_RWclose(stream);
}

Voice::Voice(AudioClipPtr clip, float volume, bool loops, float pitch)
    : clip_(std::move(clip)), loops_(loops), resumed_(Clock::time)
{
  static const bool hasDevice = OpenDevice();
  if (!hasDevice || !clip_) return;
  Decode(*clip_);
  if (!clip_->samples && !clip_->bytes.empty()) {
    Log::Write(Log::Level::Warning, "The sound " + clip_->name + " can't be read: " + SDL_GetError());
    const std::lock_guard lock(reading);
    clip_->bytes.clear();
  }
  if (!clip_->samples) return;
  Uint8* samples = clip_->samples->abuf;
  Uint32 size = clip_->samples->alen;
  if (pitch != 1 && size > 0) {
    changed_ = AtPitch(*clip_->samples, std::clamp(pitch, 0.25f, 4.0f));
    samples = reinterpret_cast<Uint8*>(changed_.data());
    size = static_cast<Uint32>(changed_.size());
  }
  length_ = static_cast<float>(size / sizeof(Sample)) / samplesPerSecond;
  // A chunk of its own tells this sound from others of the same clip.
  chunk_ = Mix_QuickLoad_RAW(samples, size);
  channel_ = Mix_PlayChannel(-1, chunk_, loops ? -1 : 0);
  SetVolume(volume);
}

Voice::~Voice()
{
  if (chunk_) Mix_FreeChunk(chunk_);  // silences the channel that plays it
}

// The device gives a channel to another sound once this one has ended.
bool Voice::hasChannel() const
{
  return channel_ >= 0 && Mix_Playing(channel_) && Mix_GetChunk(channel_) == chunk_;
}

void Voice::SetVolume(float volume)
{
  if (hasChannel()) Mix_Volume(channel_, DeviceVolume(volume));
}

void Voice::Pause()
{
  if (isPaused_) return;
  isPaused_ = true;
  played_ += Clock::time - resumed_;
  if (hasChannel()) Mix_Pause(channel_);
}

void Voice::Resume()
{
  if (!isPaused_) return;
  isPaused_ = false;
  resumed_ = Clock::time;
  if (hasChannel()) Mix_Resume(channel_);
}

bool Voice::isOver() const
{
  if (isPaused_ || (loops_ && length_ > 0)) return false;
  return played_ + Clock::time - resumed_ >= length_;
}

bool Voice::canGo() const
{
  return isOver() && !hasChannel();
}
