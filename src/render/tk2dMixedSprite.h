#pragma once

#include <string>

#include "platform/sprites/MapSprite.h"

// Shows a picture of the map's sheets by name.
class tk2dMixedSprite : public Component {
  REFLECTED
 public:
  Ref<MapSprite> SRenderer;  // by default the one on its own object, made when missing

  // "PlaceHolder" hides the object, "" shows nothing, and an unknown name leaves things as they are.
  void SetSprite(const std::string& name);
  ImagePtr Sprite();
  const std::string& CurrentSprite() const { return current; }
  int CurrentSpriteId() const { return GetSpriteIdByName(current); }
  static int GetSpriteIdByName(const std::string& name);  // -1: there is none
  void SetFlipX(bool isFlipped) { Shown()->flipX = isFlipped; }
  void SetGray(bool gray);

 private:
  Ref<MapSprite> Shown();

  std::string current;
};
