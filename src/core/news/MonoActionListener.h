#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Object.h"

// Tells when its object is shown or hidden, and when a finger is lifted anywhere on the screen while it is
// shown.
class MonoActionListener : public Component {
  REFLECTED
 public:
  Delegate<void()> onEnableCallback, onDisableCallback, OnClick;

  // Adds the component if it is missing. None without a target.
  static Ref<MonoActionListener> AddOrGetMonoActionListener(const Ref<Object>& target);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void Update() override;
};
