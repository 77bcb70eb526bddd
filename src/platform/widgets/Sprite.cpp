/*
 * Turns one picture into quads. `shownImage` chooses the source, and the size, the bounds and the
 * drawing all ask it, so without a picture the bounds are empty and nothing is drawn. `OnFill`
 * works out the rectangle, lets `type` decide how it is filled, and then changes the finished
 * vertices for flip and gradient. Positions grow upwards but the v of a picture grows downwards,
 * so the helpers cut the two at opposite ends.
 */
#include "platform/widgets/Sprite.h"

#include <cmath>
#include <numbers>

#include "platform/base/Reflection.h"

REFLECT(Sprite, Widget, texture, image, atlas, spriteName, type, fillDirection, fillAmount, flip, gradient,
        gradientTop, gradientBottom, fixedAspect, textureRect)

ImagePtr Sprite::shownImage() const
{
  if (texture) {
    // The wrapping image is kept between calls and made again only when `texture` has changed.
    if (!wholeTexture_ || wholeTexture_->texture != texture) wholeTexture_ = Image::Whole(texture);
    return wholeTexture_;
  }
  if (image) return image;
  return atlas ? atlas->Find(spriteName) : nullptr;
}

// Sets the widget to the picture's size at scale 1. Odd sizes get one more, so that the middle is on a whole
// unit.
void Sprite::MakePixelPerfect()
{
  const ImagePtr picture = shownImage();
  if (!picture) return;
  const auto even = [](float size) {
    const int whole = static_cast<int>(std::lround(size));
    return whole + whole % 2;
  };
  width = even(picture->size().x);
  height = even(picture->size().y);
}

Bounds Sprite::localBounds() const
{
  return shownImage() ? Widget::localBounds() : Bounds();
}

TexturePtr Sprite::shownTexture() const
{
  const ImagePtr picture = shownImage();
  return picture ? picture->texture : nullptr;
}

void Sprite::OnFill(Quads& quads)
{
  const ImagePtr picture = shownImage();
  if (!picture) return;
  // `drawRegion` holds the left, bottom, right and top edges as fractions of the place: 0.5, 0, 1,
  // 1 leaves the right half.
  Rect where = place();
  where = {where.x + drawRegion.x * where.width, where.y + drawRegion.y * where.height,
           (drawRegion.z - drawRegion.x) * where.width, (drawRegion.w - drawRegion.y) * where.height};
  if (fixedAspect) {
    const Vec2 size = picture->size();
    // The smaller factor lets both sides fit: a picture of 100 x 50 in 200 x 200 gets factor 2 and
    // becomes 200 x 100, in the middle.
    const float fit = std::min(where.width / size.x, where.height / size.y);
    const Vec2 center = where.center();
    where = {center.x - size.x * fit / 2, center.y - size.y * fit / 2, size.x * fit, size.y * fit};
  }
  switch (type) {
    case Type::Sliced:
      quads.AddSliced(*picture, where, color);
      break;
    case Type::Tiled:
      FillTiled(quads, *picture, where);
      break;
    case Type::Filled:
      FillPart(quads, *picture, where);
      break;
    case Type::Simple:
      // `textureRect` counts only here; the other types draw the whole texture.
      if (texture) {
        FillTexture(quads, where);
      } else {
        quads.AddImage(*picture, where, color);
      }
      break;
  }
  // Flipping comes before shading, so `gradientTop` stays at the top of a flipped sprite. Both
  // steps change all vertices in `quads`, so it must hold nothing but this sprite's when they run.
  if (flip != Flip::None) TurnOver(quads, where);
  if (gradient) Shade(quads, where);
  onPostFill(this, 0, quads);
}

void Sprite::FillTiled(Quads& quads, const Image& picture, const Rect& where) const
{
  const Vec2 size = picture.size();
  const Rect uv = picture.uv();
  // The loops advance by this size, so with 0 they would never end.
  if (size.x < 1 || size.y < 1) return;
  // Tiles start at the top left, and the last column and row are cut together with their uv. A
  // width of 100 with tiles of 30 gives 30, 30, 30 and 10. The 0.01 keeps rounding errors from
  // adding a sliver.
  for (float y = where.top(); y > where.y + 0.01f; y -= size.y) {
    for (float x = where.x; x < where.right() - 0.01f; x += size.x) {
      const float w = std::min(size.x, where.right() - x), h = std::min(size.y, y - where.y);
      quads.Add({x, y - h, w, h}, {uv.x, uv.y, uv.width * w / size.x, uv.height * h / size.y}, color);
    }
  }
}

// Draws only the part that `fillAmount` gives, cut in a straight line or like a clock.
void Sprite::FillPart(Quads& quads, const Image& picture, const Rect& where) const
{
  const float part = std::clamp(fillAmount, 0.0f, 1.0f);
  if (part <= 0) return;
  if (fillDirection == Fill::Radial) return FillRound(quads, picture, where);
  Rect kept = picture.placeIn(where);
  Rect uv = picture.uv();
  // What is cut off, not what stays: `fillAmount` 0.25 of a width of 200 cuts 150 and keeps 50.
  const float w = kept.width * (1 - part), h = kept.height * (1 - part);
  const float u = uv.width * (1 - part), v = uv.height * (1 - part);
  switch (fillDirection) {
    case Fill::Right:
      kept.width -= w;
      uv.width -= u;
      break;
    case Fill::Left:
      kept = {kept.x + w, kept.y, kept.width - w, kept.height};
      uv = {uv.x + u, uv.y, uv.width - u, uv.height};
      break;
    case Fill::Up:
      kept.height -= h;
      // The lower part stays, and as v counts from the top, the uv must start further down.
      uv = {uv.x, uv.y + v, uv.width, uv.height - v};
      break;
    default:
      kept = {kept.x, kept.y + h, kept.width, kept.height - h};
      uv.height -= v;
      break;
  }
  quads.Add(kept, uv, color);
}

// Draws the slices of a circle, clockwise from the top. Each is a quad in which two corners are the same.
void Sprite::FillRound(Quads& quads, const Image& picture, const Rect& where) const
{
  const Rect kept = picture.placeIn(where);
  const Rect uv = picture.uv();
  const Vec2 center = kept.center();
  constexpr int slices = 32;
  const auto edge = [&](float turn) {
    const float angle = turn * 2 * std::numbers::pi_v<float>;
    const Vec2 way{std::sin(angle), std::cos(angle)};
    // Stretches the direction until it meets the edge of the rectangle: in 100 x 60 that is 30
    // straight up and 50 to the side.
    const float reach = 1 / std::max(std::abs(way.x) / kept.width, std::abs(way.y) / kept.height) / 2;
    return center + way * reach;
  };
  for (int i = 0; i < slices; i++) {
    // The last slice ends exactly at `fillAmount`: 0.3 gives nine whole slices of 1/32 and a tenth
    // from 0.28125 to 0.3.
    const float from = static_cast<float>(i) / slices,
                to = std::min(static_cast<float>(i + 1) / slices, fillAmount);
    if (from >= fillAmount) break;
    const Vec2 corners[] = {center, edge(from), edge(to), center};
    // Added as a full quad for its color, then its four vertices get new places. The pointer is
    // fetched anew each time because adding can move the vertices.
    quads.Add(kept, uv, color);
    Vertex* quad = &quads.vertices[quads.vertices.size() - 4];
    for (int corner = 0; corner < 4; corner++) {
      const Vec2 at = corners[corner];
      quad[corner].x = at.x;
      quad[corner].y = at.y;
      quad[corner].u = uv.x + uv.width * (at.x - kept.x) / kept.width;
      quad[corner].v = uv.y + uv.height * (kept.top() - at.y) / kept.height;
    }
  }
}

// Repeats the texture if the part is larger than it.
void Sprite::FillTexture(Quads& quads, const Rect& where) const
{
  const Rect& part = textureRect;
  if (part == Rect{0, 0, 1, 1}) return quads.Add(where, part, color);
  if (part.width <= 0 || part.height <= 0) return;
  // The next whole number, where the texture starts again, or the end if that is nearer. The small
  // addition makes a value just below a whole number count as that number.
  const auto next = [](float at, float end) { return std::min(std::floor(at + 1e-5f) + 1, end); };
  for (float v = part.y; v < part.top() - 1e-5f; v = next(v, part.top())) {
    // A part from 0.5 to 2.5 becomes the pieces 0.5 to 1, 1 to 2 and 2 to 2.5; on a width of 200
    // they are 50, 100 and 50 wide.
    for (float u = part.x; u < part.right() - 1e-5f; u = next(u, part.right())) {
      const float endU = next(u, part.right()), endV = next(v, part.top());
      const Rect piece{where.x + (u - part.x) / part.width * where.width,
                       where.y + (v - part.y) / part.height * where.height,
                       (endU - u) / part.width * where.width, (endV - v) / part.height * where.height};
      const float startU = u - std::floor(u + 1e-5f), startV = v - std::floor(v + 1e-5f);
      // `textureRect` counts v from the bottom, so it is turned round here: 0 to 0.25 starts at
      // 0.75.
      quads.Add(piece, {startU, 1 - startV - (endV - v), endU - u, endV - v}, color);
    }
  }
}

void Sprite::TurnOver(Quads& quads, const Rect& where) const
{
  const Vec2 center = where.center();
  for (Vertex& vertex : quads.vertices) {
    if (flip != Flip::Vertical) vertex.x = 2 * center.x - vertex.x;
    if (flip != Flip::Horizontal) vertex.y = 2 * center.y - vertex.y;
  }
}

void Sprite::Shade(Quads& quads, const Rect& where) const
{
  for (Vertex& vertex : quads.vertices) {
    // The height within the whole sprite decides the shade, so the gradient runs across all slices
    // or tiles. It is multiplied with the color that the vertex already has.
    const Color shade = Color::Lerp(gradientBottom, gradientTop, (vertex.y - where.y) / where.height);
    vertex.r = static_cast<std::uint8_t>(static_cast<float>(vertex.r) * shade.r);
    vertex.g = static_cast<std::uint8_t>(static_cast<float>(vertex.g) * shade.g);
    vertex.b = static_cast<std::uint8_t>(static_cast<float>(vertex.b) * shade.b);
    vertex.a = static_cast<std::uint8_t>(static_cast<float>(vertex.a) * shade.a);
  }
}
