#pragma once

#include <vector>

#include "core/SingleInstance.h"
#include "platform/tween/ClipPlayer.h"

// Sunshine, falling petals and clouds over the town: while it opens, and now and then after that. The layout
// has an object for each, with a clip called "Play".
class EnvironmentAnimation : public SingleInstance<EnvironmentAnimation> {
  REFLECTED
 public:
  MEMBER_ENUM(Type, Sunshine, FallingFlower, CloudFlow, CloudStationary)

  std::vector<Ref<ClipPlayer>> animations;  // by type

  // With `autoStop` each hides when it has ended, else it stays as it is then.
  float PlayAll(bool autoStop);  // and again every while; answers how many seconds the entrance waits for it
  void PlayAnimation(Type type, bool autoStop);
  void StopAnimation(Type type);
  void PauseAll();  // as they are
  void Clear();     // until the next time that all play

 protected:
  void Update() override;

 private:
  static constexpr float never = 0;
  Ref<ClipPlayer> Of(Type type) const;

  double replay_ = never;
  std::vector<Ref<ClipPlayer>> ending_;  // that hide afterwards
};
