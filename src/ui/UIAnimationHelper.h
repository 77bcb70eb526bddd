#pragma once

// Not built yet: how rewards fly to their places.

#include "net/Singleton.h"
#include "platform/drawing/Atlas.h"

class UIAnimationHelper : public SingletonProvider<UIAnimationHelper> {
 public:
  AtlasPtr iconAtlas;  // the icons of all items
  void BeginAnimationQueue() {}
  void EndAnimationQueue() {}
};
