#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// Tells when its object is shown and hidden, and when a finger lifts anywhere on the screen meanwhile.
class MonoActionListener : public Component {
  REFLECTED
 public:
  Delegate<void()> onEnableCallback, onDisableCallback, OnClick;

  // Added when missing; none without a target.
  static Ref<MonoActionListener> AddOrGetMonoActionListener(const Ref<Object>& target);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;
};
