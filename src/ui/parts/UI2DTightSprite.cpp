/*
 * Draws the outline with one factor, pixelsPerUnit * pixelSize, and measures its bounds with the
 * same one, so both agree. The widget's width and height don't change the outline.
 */
#include "ui/parts/UI2DTightSprite.h"

#include <cmath>

#include "platform/base/Reflection.h"
#include "ui/parts/TightFill.h"

REFLECT(UI2DTightSprite, Sprite, pixelSize)

void UI2DTightSprite::Update()
{
  // The exchange empties nextSprite, so a picture set later through SetSprite2D isn't replaced
  // again in the next frame.
  if (const ImagePtr next = std::exchange(nextSprite, nullptr)) image = next;
}

Bounds UI2DTightSprite::localBounds() const
{
  const ImagePtr picture = shownImage();
  Bounds outline;
  if (!picture) return outline;
  for (const Vec2& corner : picture->vertices)
    outline.Add(Vec3(corner * (picture->pixelsPerUnit * pixelSize)));
  return outline.empty() ? Sprite::localBounds() : outline;
}

void UI2DTightSprite::MakePixelPerfect()
{
  const ImagePtr picture = shownImage();
  if (!picture) return;
  // Rounds up to an even number after scaling: 25 pixels at pixelSize 1 give 26, and at 1.5 they
  // give 38.
  const auto even = [&](float size) {
    const int whole = static_cast<int>(std::lround(size * pixelSize));
    return whole + whole % 2;
  };
  width = even(picture->size().x);
  height = even(picture->size().y);
}

void UI2DTightSprite::OnFill(Quads& quads)
{
  const ImagePtr picture = shownImage();
  if (!picture) return;
  const float scale = picture->pixelsPerUnit * pixelSize;
  const bool hasOutline = TightFill::Add(
      quads, *picture, [scale](Vec2 corner) { return corner * scale; }, [this](Vec2) { return color; });
  if (!hasOutline) return Sprite::OnFill(quads);
  onPostFill(this, static_cast<int>(quads.vertices.size()), quads);
}
