#pragma once

#include "guide/BeginnerGuidance.h"
#include "platform/widgets/Anchor.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Typewriter.h"
#include "render/SkeletonAnimationContainer.h"
#include "render/SkeletonAnimationPlayer.h"

// June says something, letter by letter. A tap goes to the next page.
class DialogGuidance : public SkeletonAnimationContainer {
  REFLECTED
 public:
  Ref<EventListener> PageListener;
  Ref<SkeletonAnimationPlayer> Character;
  Ref<Label> Msg;
  Ref<Typewriter> Writer;
  Ref<Anchor> Speaker;  // June and her text
  Ref<Object> Arrow;    // shown when the player can go to the next page

  void Detonate(const BeginnerGuidance::Row& guide);
  // `pair` has the names of a skeleton and an animation. This puts the skeleton on the player and starts the
  // animation.
  static bool Play(const SkeletonAnimationContainer& characters, SkeletonAnimationPlayer& player,
                   const std::vector<std::string>& pair, const std::vector<double>& place, int count = 1,
                   const SkeletonAnimationPlayer::Callback& callback = {});

 private:
  void StandAside(bool isRight);
  void onTypeWriterFinished();
  void handleNextPage(Object* button);
  const std::string& display() const { return Msg->text(); }  // only for scripts: the whole page

  BeginnerGuidance::Row current;
  bool isTyping = false;
};
