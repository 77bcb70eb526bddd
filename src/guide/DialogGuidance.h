#pragma once

#include "guide/BeginnerGuidance.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Typewriter.h"
#include "render/SkeletonAnimationContainer.h"
#include "render/SkeletonAnimationPlayer.h"

// June says something, letter by letter; a tap turns the page.
class DialogGuidance : public SkeletonAnimationContainer {
  REFLECTED
 public:
  Ref<EventListener> PageListener;
  Ref<SkeletonAnimationPlayer> Character;
  Ref<Label> Msg;
  Ref<Typewriter> Writer;
  Ref<Object> Arrow;  // the page may be turned

  void Detonate(const BeginnerGuidance::Row& guide);
  // Puts the skeleton of a pair of texts on a player, which begins with the animation that the pair names.
  static bool Play(const SkeletonAnimationContainer& characters, SkeletonAnimationPlayer& player,
                   const std::vector<std::string>& pair, const std::vector<double>& place, int count = 1,
                   const SkeletonAnimationPlayer::Callback& callback = {});

 private:
  void onTypeWriterFinished();
  void handleNextPage(Object* button);

  BeginnerGuidance::Row current;
  bool isTyping = false;
};
