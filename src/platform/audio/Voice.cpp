/*
 * Plays sounds through the mixer and times them with the game's clock. A long clip goes to a music
 * stream; a short one is decoded, changed in pitch if needed, and played on a mixer channel. A
 * pause fades that channel out and gives it up, and resuming takes a new one. All output then
 * passes `FadeIfMuted`, which runs in the device's thread, so the flag for muting is atomic.
 */
#include "platform/audio/Voice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <mutex>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/audio/MusicStream.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"

namespace {

constexpr int samplesPerSecond = 44100, fadeMilliseconds = 120;
struct Sample {
  std::int16_t left, right;
};

std::atomic<bool> isOpen = false, isMuted = false;
std::mutex reading;  // the library can decode only one clip at a time

// Gets all that the device will play.
void FadeIfMuted(void*, Uint8* bytes, int length)
{
  // The change for one sample: 120 ms are 5292 samples, so the volume goes from 1 to 0 in as many
  // steps.
  constexpr float step = 1000.0f / fadeMilliseconds / samplesPerSecond;
  static float volume = 1;
  const std::span samples(reinterpret_cast<Sample*>(bytes), static_cast<size_t>(length) / sizeof(Sample));
  for (Sample& sample : samples) {
    volume = std::clamp(volume + (isMuted ? -step : step), 0.0f, 1.0f);
    sample.left = static_cast<std::int16_t>(static_cast<float>(sample.left) * volume);
    sample.right = static_cast<std::int16_t>(static_cast<float>(sample.right) * volume);
  }
}

bool OpenDevice()
{
  constexpr int channels = 48;
  // Without a window there must be no sound, for example in tests.
  const char* const video = SDL_GetCurrentVideoDriver();
  const std::string_view driver = video ? video : "dummy";
  // SDL picks the driver when its audio starts, so the hint must come before `open`.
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
  Mix_SetPostMix(FadeIfMuted, nullptr);
  return isOpen = true;
}

// Mixes two neighbouring samples, as small changes of the pitch would cause noise otherwise.
std::shared_ptr<Mix_Chunk> AtPitch(const Mix_Chunk& chunk, float pitch)
{
  // Must not be 0, or `count - 1` below would wrap around; the constructor leaves out empty
  // chunks.
  const size_t count = chunk.alen / sizeof(Sample);
  const auto from = reinterpret_cast<const Sample*>(chunk.abuf);
  const auto result =
      std::make_shared<std::vector<Sample>>(static_cast<size_t>(static_cast<float>(count) / pitch));
  for (size_t i = 0; i < result->size(); i++) {
    // At pitch 1.5, sample 3 of the result lies at 4.5, halfway between samples 4 and 5 of the
    // source.
    const double place = static_cast<double>(i) * pitch;
    const size_t before = std::min(static_cast<size_t>(place), count - 1),
                 after = std::min(before + 1, count - 1);
    const double share = place - static_cast<double>(before);
    const auto between = [&](std::int16_t Sample::*ear) {
      return static_cast<std::int16_t>(std::lerp(from[before].*ear, from[after].*ear, std::min(share, 1.0)));
    };
    (*result)[i] = {between(&Sample::left), between(&Sample::right)};
  }
  Mix_Chunk* const made = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(result->data()),
                                            static_cast<Uint32>(result->size() * sizeof(Sample)));
  // The chunk only points to the samples, so the deleter holds `result` to keep them until the
  // chunk is freed.
  return {made, [result](Mix_Chunk* unused) { Mix_FreeChunk(unused); }};
}

int DeviceVolume(float volume)
{
  return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

}  // namespace

void Voice::Decode(AudioClip& clip)
{
  // Taken before `samples` is checked, so two threads can't decode the same clip twice.
  const std::lock_guard lock(reading);
  if (!isOpen || clip.samples || clip.bytes.empty()) return;
  SDL_RWops* const stream = SDL_RWFromConstMem(clip.bytes.data(), static_cast<int>(clip.bytes.size()));
  clip.samples.reset(Mix_LoadWAV_RW(stream, 0), [](Mix_Chunk* samples) {
    if (samples) Mix_FreeChunk(samples);
  });
  SDL_RWclose(stream);
}

bool Voice::MayBegin(AudioClip* clip)
{
  constexpr double apart = 0.05;
  if (!clip) return false;
  count++;
  const double since = Clock::time - clip->begun;
  // A refused start doesn't change `begun`, so a sound asked for every 0.03 s begins at 0, 0.06
  // and 0.12 s. After the clock was set back to zero `since` can be negative, and the sound may
  // begin.
  if (clip->begun >= 0 && since >= 0 && since < apart) return false;
  clip->begun = Clock::time;
  return true;
}

void Voice::Mute(bool isMute)
{
  isMuted = isMute;
}

// The samples while the device plays them.
struct Voice::Channel {
  std::shared_ptr<Mix_Chunk> samples;
  Mix_Chunk* chunk;  // a separate one for each sound, so that it can be recognised
  int number = Mix_GroupAvailable(-1);

  // `chunk` points into the memory of `samples`, which is declared first and so is set before it
  // and released after it.
  Channel(std::shared_ptr<Mix_Chunk> played, Uint32 from, bool loops, float volume)
      : samples(std::move(played)), chunk(Mix_QuickLoad_RAW(samples->abuf + from, samples->alen - from))
  {
    // -1 means that no channel is free. `Mix_Volume` would take it as all channels.
    if (number < 0) return;
    // Must come first, because a fade in rises to the volume that the channel has at its start.
    Mix_Volume(number, DeviceVolume(volume));
    const bool isMidWave = loops || from > 0;
    if (isMidWave) Mix_FadeInChannel(number, chunk, loops ? -1 : 0, fadeMilliseconds);
    if (!isMidWave) Mix_PlayChannel(number, chunk, 0);
  }
  ~Channel() { Mix_FreeChunk(chunk); }

  // When a sound has ended, the device may use its channel for another one.
  bool isHeard() const { return number >= 0 && Mix_Playing(number) && Mix_GetChunk(number) == chunk; }
};

Voice::Voice(AudioClipPtr clip, float volume, bool loops, float pitch)
    : clip_(std::move(clip)), volume_(volume), loops_(loops), resumed_(Clock::time)
{
  // Tried once for the whole program. After a failure the voices have the length 0 and are over at
  // once.
  static const bool hasDevice = OpenDevice();
  if (!hasDevice || !clip_ || clip_->bytes.empty()) return;
  if (MusicStream::isFor(*clip_)) {
    stream_ = std::make_unique<MusicStream>(*clip_, loops);
    length_ = stream_->length();
    stream_->SetVolume(DeviceVolume(volume));
  } else {
    Decode(*clip_);
    samples_ = clip_->samples;
    const bool isChanged = samples_ && samples_->alen > 0 && pitch != 1;
    if (isChanged) samples_ = AtPitch(*samples_, std::clamp(pitch, 0.25f, 4.0f));
    if (samples_) length_ = static_cast<float>(samples_->alen / sizeof(Sample)) / samplesPerSecond;
    Begin();
  }
  if (length_ > 0) return;
  // The stream reads the clip's bytes, so it goes before they are cleared. Without bytes, later
  // voices of this clip return early and give no second warning.
  stream_ = nullptr;
  Log::Write(Log::Level::Warning, "The sound " + clip_->name + " can't be read: " + SDL_GetError());
  const std::lock_guard lock(reading);
  clip_->bytes.clear();
}

Voice::~Voice()
{
  FadeOut();
}

void Voice::Begin()
{
  if (!samples_) return;
  const float from = loops_ ? 0 : std::min(played_, length_);
  // After 0.5 s the offset is 22050 samples or 88200 bytes. Rounding to a whole sample before the
  // multiplication keeps left and right in their places.
  channel_ = std::make_unique<Channel>(
      samples_, static_cast<Uint32>(from * samplesPerSecond) * static_cast<Uint32>(sizeof(Sample)), loops_,
      volume_);
}

// Lower the volume first, as a sudden stop would cause a click.
void Voice::FadeOut()
{
  // Never destroyed, because other static objects may still end their sounds when the program ends.
  static auto& fading = *new std::vector<std::unique_ptr<Channel>>;
  std::erase_if(fading, [](const auto& channel) { return !channel->isHeard(); });
  if (!channel_ || !channel_->isHeard()) return;
  Mix_FadeOutChannel(channel_->number, fadeMilliseconds);
  // Destroying the channel would free its chunk and cut the sound off, so the list owns it until a
  // later call finds that its fade has ended.
  fading.push_back(std::move(channel_));
}

void Voice::SetVolume(float volume)
{
  const bool isChanged = std::exchange(volume_, volume) != volume;
  // This call waits for the device, so call it only if needed.
  if (stream_ && isChanged) stream_->SetVolume(DeviceVolume(volume));
  if (channel_ && channel_->isHeard()) Mix_Volume(channel_->number, DeviceVolume(volume));
}

void Voice::Pause()
{
  // A second pause would add the same time to `played_` again.
  if (isPaused_) return;
  isPaused_ = true;
  played_ += static_cast<float>(Clock::time - resumed_);
  if (stream_) stream_->Pause();
  FadeOut();
}

void Voice::Resume()
{
  if (!isPaused_) return;
  isPaused_ = false;
  resumed_ = Clock::time;
  if (stream_) stream_->Resume();
  Begin();
}

bool Voice::isOver() const
{
  // A loop that can't be read has the length 0, so it isn't held here and counts as over.
  if (isPaused_ || (loops_ && length_ > 0)) return false;
  // With a length of 3 s, 1 s played before and a start at 10, the sound is over at 12.
  return played_ + Clock::time - resumed_ >= length_;
}

bool Voice::canGo() const
{
  return isOver() && !(channel_ && channel_->isHeard()) && !(stream_ && stream_->isHeard());
}
