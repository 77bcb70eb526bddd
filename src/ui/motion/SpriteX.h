#pragma once

#include <string>

#include "platform/widgets/Sprite.h"

namespace UI::Util {

struct SpriteX {
  // Shows a picture at its own size. False when there is no sprite or no picture.
  static bool SetSprite(const Ref<Sprite>& sprite, const std::string& spriteName)
  {
    if (!sprite || spriteName.empty()) return false;
    sprite->spriteName = spriteName;
    sprite->MakePixelPerfect();
    return true;
  }
};

}  // namespace UI::Util
