#pragma once

// Not built yet: the little windows beside things that explain them.

#include "core/Singleton.h"
#include "platform/scene/Object.h"

class UITipHelper : public SingletonProvider<UITipHelper> {
 public:
  // The tip of that very target, or else those of all that lies below it.
  void HideTip(const Ref<Object>& bindTarget, bool bImmediately, bool bDirectTarget) {}
};
