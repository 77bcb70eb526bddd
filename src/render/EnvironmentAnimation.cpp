/*
 * Plays the clips over the town and repeats them on a timer. PlayAll starts the clips and sets the
 * time of the next round; Update hides clips that have ended and starts that round when it is due.
 */
#include "render/EnvironmentAnimation.h"

#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"

REFLECT(EnvironmentAnimation, Component, animations)

Ref<ClipPlayer> EnvironmentAnimation::Of(Type type) const
{
  const auto place = static_cast<size_t>(type);
  // A type beyond the end of the list gives an empty reference, which callers skip.
  return place < animations.size() ? animations[place] : Ref<ClipPlayer>();
}

float EnvironmentAnimation::PlayAll(bool autoStop)
{
  constexpr float entrance = 1.8f, pause = 60;
  for (const Type type : {Type::Sunshine, Type::FallingFlower, Type::CloudFlow, Type::CloudStationary})
    PlayAnimation(type, autoStop);
  // Counted from the start of the clips, not from their end.
  replay_ = Clock::realTime + pause;
  return entrance;
}

void EnvironmentAnimation::PlayAnimation(Type type, bool autoStop)
{
  const auto animation = Of(type);
  if (!animation) return;
  // This also takes the clip off ending_, so it is never listed twice.
  StopAnimation(type);  // so that it begins from its start
  animation->object()->SetActive(true);
  animation->Play("Play");
  if (autoStop) ending_.push_back(animation);
}

void EnvironmentAnimation::StopAnimation(Type type)
{
  const auto animation = Of(type);
  if (!animation) return;
  std::erase(ending_, animation);
  animation->Stop();
  animation->object()->SetActive(false);
}

void EnvironmentAnimation::PauseAll()
{
  for (const auto& animation : animations) {
    if (animation) animation->Stop();
  }
  // Otherwise Update would hide the stopped clips. The timer runs on, so a later round can still
  // start them.
  ending_.clear();
}

void EnvironmentAnimation::Clear()
{
  for (size_t i = 0; i < animations.size(); i++) StopAnimation(static_cast<Type>(i));
  replay_ = never;
}

void EnvironmentAnimation::Update()
{
  std::erase_if(ending_, [](const Ref<ClipPlayer>& animation) {
    const bool hasEnded = animation && !animation->isPlaying();
    if (hasEnded) animation->object()->SetActive(false);
    return !animation || hasEnded;
  });
  if (replay_ == never || Clock::realTime < replay_) return;
  PlayAll(true);
  // PlayAll has just started this one too; later rounds go without it.
  StopAnimation(Type::CloudStationary);
}
