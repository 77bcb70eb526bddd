#pragma once

#include <string>

#include "platform/drawing/Atlas.h"
#include "platform/widgets/Widget.h"

// A picture in a window. It has three possible sources and shows the first one that is set: a texture, an
// image, or the name of a picture in an atlas. An unknown name shows nothing.
class Sprite : public Widget {
  REFLECTED
 public:
  MEMBER_ENUM(Type, Simple, Sliced, Tiled, Filled)
  MEMBER_ENUM(Fill, Right, Left, Up, Down, Radial)
  MEMBER_ENUM(Flip, None, Horizontal, Vertical, Both)

  TexturePtr texture;
  ImagePtr image;
  AtlasPtr atlas;
  std::string spriteName;
  Type type = Type::Simple;
  Fill fillDirection = Fill::Right;
  float fillAmount = 1;
  Flip flip = Flip::None;
  bool gradient = false;
  Color gradientTop, gradientBottom;
  bool fixedAspect = false;      // keeps the ratio of width and height
  Rect textureRect{0, 0, 1, 1};  // part of the texture; it is repeated outside of 0 to 1

  ImagePtr shownImage() const;
  void MakePixelPerfect() override;

  Bounds localBounds() const override;
  TexturePtr shownTexture() const override;
  void OnFill(Quads& quads) override;

 private:
  void FillTiled(Quads& quads, const Image& picture, const Rect& where) const;
  void FillPart(Quads& quads, const Image& picture, const Rect& where) const;
  void FillRound(Quads& quads, const Image& picture, const Rect& where) const;
  void FillTexture(Quads& quads, const Rect& where) const;
  void TurnOver(Quads& quads, const Rect& where) const;
  void Shade(Quads& quads, const Rect& where) const;

  mutable ImagePtr wholeTexture_;  // an image with the whole `texture`
};
