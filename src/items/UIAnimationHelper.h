#pragma once

// Not built yet: how rewards fly to their places.

#include "core/Singleton.h"
#include "platform/base/Delegate.h"
#include "platform/base/Vector.h"
#include "platform/drawing/Atlas.h"

class UIAnimationHelper : public SingletonProvider<UIAnimationHelper> {
 public:
  AtlasPtr iconAtlas;  // the icons of all items
  void BeginAnimationQueue() {}
  void EndAnimationQueue() {}
  // Flies so many of an item between two points of the screen.
  void MoveItem(int itemDefId, int count, Vec2 from, Vec2 to, const Delegate<void()>& landed) { landed(); }
};
