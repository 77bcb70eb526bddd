/*
 * Collects textured quads for one renderer. Every quad ends up in the Add with two colours, which
 * pushes four corners in a fixed order that Between relies on too. AddImage and AddSliced turn
 * pictures into such quads. Use marks where another texture starts, so it must be called before
 * the quads it is meant for.
 */
#include "platform/drawing/Quads.h"

#include "platform/drawing/Image.h"

namespace {

std::uint8_t Byte(float value)
{
  // Adding 0.5 rounds instead of cutting off: 0.5 becomes 127.5 and then 128.
  return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
}

Vertex Corner(float x, float y, float u, float v, const Color& color)
{
  return {x, y, Byte(color.r), Byte(color.g), Byte(color.b), Byte(color.a), u, v};
}

// Makes a stretched part smaller by half a pixel at both ends. Otherwise it would mix with the colour of its
// neighbours.
void Inset(float& from, float& length, float half)
{
  // A part shorter than one pixel shrinks to its middle with length 0, never to a negative length.
  half = std::min(half, length / 2);
  from += half;
  length -= 2 * half;
}

}  // namespace

Vertex Between(const Vertex* corners, float right, float up)
{
  // Mixes the left corners (0 and 1) and the right ones (3 and 2) by `up`, then both results by
  // `right`. With 0.25 and 0 that is 3/4 of corner 0 and 1/4 of corner 3.
  const auto mix = [&](auto field) {
    const auto at = [&](int corner) { return static_cast<float>(corners[corner].*field); };
    return (at(0) * (1 - up) + at(1) * up) * (1 - right) + (at(3) * (1 - up) + at(2) * up) * right;
  };
  const auto byte = [&](auto field) { return static_cast<std::uint8_t>(mix(field) + 0.5f); };
  return {mix(&Vertex::x),  mix(&Vertex::y),  byte(&Vertex::r), byte(&Vertex::g),
          byte(&Vertex::b), byte(&Vertex::a), mix(&Vertex::u),  mix(&Vertex::v)};
}

void Quads::Use(Texture* texture)
{
  // The same texture twice in a row adds no second change. If no quads lie between two changes,
  // the painter skips the empty part.
  if (changes.empty() || changes.back().texture != texture) changes.push_back({vertices.size(), texture});
}

void Quads::clear()
{
  vertices.clear();
  changes.clear();
}

void Quads::Add(const Rect& place, const Rect& uv, const Color& color)
{
  Add(place, uv, color, color);
}

void Quads::Add(const Rect& place, const Rect& uv, const Color& top, const Color& bottom)
{
  // The lower corners get the greater v, as v goes downwards but y goes upwards.
  vertices.push_back(Corner(place.x, place.y, uv.x, uv.top(), bottom));
  vertices.push_back(Corner(place.x, place.top(), uv.x, uv.y, top));
  vertices.push_back(Corner(place.right(), place.top(), uv.right(), uv.y, top));
  vertices.push_back(Corner(place.right(), place.y, uv.right(), uv.top(), bottom));
}

void Quads::AddImage(const Image& image, const Rect& place, const Color& color)
{
  if (image.texture) Add(image.placeIn(place), image.uv(), color);
}

void Quads::AddSliced(const Image& image, const Rect& place, const Color& color, bool fillsCentre)
{
  if (!image.texture) return;
  const Vec4& border = image.border;
  const float scale = image.scale;
  const Rect uv = image.uv();
  const float u = uv.width / image.rect.width, v = uv.height / image.rect.height;
  // If the place is smaller than the borders, the borders are made smaller.
  const float fitX = std::min(1.0f, place.width / std::max(border.x + border.z, 1e-4f));
  const float fitY = std::min(1.0f, place.height / std::max(border.y + border.w, 1e-4f));
  // Borders of 20 and 20 in a place 30 wide fit by 0.75. Both get 15, and the middle column has no
  // width and is skipped.
  const float xs[4] = {place.x, place.x + border.x * fitX, place.right() - border.z * fitX, place.right()};
  const float ys[4] = {place.top(), place.top() - border.w * fitY, place.y + border.y * fitY, place.y};
  // The fit is left out here, so a smaller border shows its whole picture squeezed, not cut.
  const float us[4] = {uv.x, uv.x + border.x * scale * u, uv.right() - border.z * scale * u, uv.right()};
  const float vs[4] = {uv.y, uv.y + border.w * scale * v, uv.top() - border.y * scale * v, uv.top()};
  for (int row = 0; row < 3; row++) {
    for (int column = 0; column < 3; column++) {
      if (row == 1 && column == 1 && !fillsCentre) continue;
      const Rect part{xs[column], ys[row + 1], xs[column + 1] - xs[column], ys[row] - ys[row + 1]};
      if (part.width <= 0 || part.height <= 0) continue;
      Rect from{us[column], vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]};
      if (column == 1) Inset(from.x, from.width, u / 2);
      if (row == 1) Inset(from.y, from.height, v / 2);
      Add(part, from, color);
    }
  }
}
