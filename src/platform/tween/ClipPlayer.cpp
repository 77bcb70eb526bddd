/*
 * Plays one clip at a time by writing curve values straight into objects. Play looks the clip up
 * and shows its start at once, and an unknown name stops the current one. Update moves the time on
 * by the clip's speed until the length is reached. `playing_` points into `clips`, so that vector
 * must not be reallocated during playback.
 */
#include "platform/tween/ClipPlayer.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(ClipPlayer::Track, path, kind, x, y, z)
REFLECT_RECORD(ClipPlayer::Clip, name, length, speed, tracks)
REFLECT(ClipPlayer, Component, clips, Stop, Play)

ClipPlayer::Clip* ClipPlayer::Find(std::string_view name)
{
  for (Clip& clip : clips) {
    if (clip.name == name) return &clip;
  }
  return nullptr;
}

void ClipPlayer::Play(std::string_view name)
{
  playing_ = Find(name);
  time_ = 0;
  if (playing_) Show(*playing_, 0);
}

void ClipPlayer::Update()
{
  if (!playing_) return;
  time_ += Clock::delta * playing_->speed;
  const Clip& clip = *playing_;
  // The reference keeps the clip usable for the last Show, which lands exactly on its length.
  if (time_ >= clip.length) playing_ = nullptr;
  Show(clip, std::min(time_, clip.length));
}

void ClipPlayer::Show(const Clip& clip, float time)
{
  for (const Track& track : clip.tracks) {
    const auto target = track.path.empty() ? object() : object()->Find(track.path);
    if (!target) continue;
    // Reading the current value first leaves axes without a curve as they are.
    Vec4 value = ValueTween::Read(*target, track.kind);
    if (!track.x.empty()) value.x = track.x.At(time);
    if (!track.y.empty()) value.y = track.y.At(time);
    if (!track.z.empty()) value.z = track.z.At(time);
    ValueTween::Write(*target, track.kind, value);
  }
}
