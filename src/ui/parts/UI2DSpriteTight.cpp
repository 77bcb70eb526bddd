/*
 * Stretches the outline of a picture over the widget, flips it and colours it corner by corner.
 * OnFill prepares two functions, one for places and one for colours, and TightFill calls them
 * while it adds the quads.
 */
#include "ui/parts/UI2DSpriteTight.h"

#include <cmath>

#include "platform/base/Reflection.h"
#include "ui/parts/TightFill.h"

REFLECT(UI2DSpriteTight, Sprite)

Vec2 UI2DSpriteTight::FlipScalar() const
{
  return {flip == Flip::Horizontal || flip == Flip::Both ? -1.0f : 1.0f,
          flip == Flip::Vertical || flip == Flip::Both ? -1.0f : 1.0f};
}

void UI2DSpriteTight::OnFill(Quads& quads)
{
  const ImagePtr picture = shownImage();
  if (!picture) return;
  const Rect where = this->place();
  const Vec2 size = picture->size(), turned = FlipScalar();
  // A picture of 100 x 50 in a widget of 200 x 200 gets the scales 2 and 4. With fixedAspect both
  // are 2, so it covers 200 x 100 around the middle.
  Vec2 scale{where.width / size.x, where.height / size.y};
  if (fixedAspect) scale.x = scale.y = std::min(scale.x, scale.y);
  scale = {scale.x * turned.x * picture->pixelsPerUnit, scale.y * turned.y * picture->pixelsPerUnit};
  const Vec2 middle = where.center();
  const auto at = [&](Vec2 corner) { return middle + Vec2{corner.x * scale.x, corner.y * scale.y}; };
  const auto shade = [&](Vec2 corner) {
    if (!gradient) return color;
    // 0 is the lower edge and 1 the upper one; a quarter of the way up, a mix from 0 to 1 gives
    // 0.25.
    const float height = std::clamp((corner.y - where.y) / where.height, 0.0f, 1.0f);
    const auto mix = [&](float low, float high) { return low + (high - low) * height; };
    return Color{
        mix(gradientBottom.r, gradientTop.r) * color.r, mix(gradientBottom.g, gradientTop.g) * color.g,
        mix(gradientBottom.b, gradientTop.b) * color.b, mix(gradientBottom.a, gradientTop.a) * color.a};
  };
  if (!TightFill::Add(quads, *picture, at, shade)) return Sprite::OnFill(quads);
  onPostFill(this, static_cast<int>(quads.vertices.size()), quads);
}
