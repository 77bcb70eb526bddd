#pragma once

#include <vector>

#include "core/basics/SingleInstance.h"
#include "platform/tween/ClipPlayer.h"

// Plays sunshine, falling petals and clouds over the town: when it opens, and again from time to time. The
// layout has an object for each, with a clip called "Play".
class EnvironmentAnimation : public SingleInstance<EnvironmentAnimation> {
  REFLECTED
 public:
  MEMBER_ENUM(Type, Sunshine, FallingFlower, CloudFlow, CloudStationary)

  std::vector<Ref<ClipPlayer>> animations;  // by type

  // Plays all, and again from time to time. With `autoStop` each is hidden when it has ended. Returns how
  // many seconds the entrance waits for them.
  float PlayAll(bool autoStop);
  void PlayAnimation(Type type, bool autoStop);
  void StopAnimation(Type type);
  void PauseAll();  // they stay where they are
  void Clear();     // stops all until the next `PlayAll`

 protected:
  void Update() override;

 private:
  static constexpr float never = 0;
  Ref<ClipPlayer> Of(Type type) const;

  double replay_ = never;
  std::vector<Ref<ClipPlayer>> ending_;  // these are hidden when they have ended
};
