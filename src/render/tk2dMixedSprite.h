#pragma once

// Not built yet: a picture on the map by name.

#include "platform/sprites/MapSprite.h"

class tk2dMixedSprite : public Component {
 public:
  Ref<MapSprite> SRenderer;  // that it draws with
};
