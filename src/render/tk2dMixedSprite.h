#pragma once

#include <string>

#include "platform/sprites/MapSprite.h"

// Shows a picture of the map by its name.
class tk2dMixedSprite : public Component {
  REFLECTED
 public:
  Ref<MapSprite> SRenderer;  // the one on its own object if none is set; added when missing

  // "PlaceHolder" hides the object, "" shows no picture, and an unknown name changes nothing.
  void SetSprite(const std::string& name);
  ImagePtr Sprite();
  const std::string& CurrentSprite() const { return current_; }
  int CurrentSpriteId() const { return GetSpriteIdByName(current_); }
  int GetSpriteIdByName(const std::string& name) const;  // -1 when there is none
  bool FlipX() { return Shown()->flipX; }
  void SetFlipX(bool isFlipped) { Shown()->flipX = isFlipped; }
  void SetGray(bool gray);

 private:
  Ref<MapSprite> Shown();

  std::string current_;
};
