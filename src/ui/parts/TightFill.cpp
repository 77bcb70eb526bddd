/*
 * Turns the triangle list of an outline into quads and appends them to those already there. Each
 * corner is placed first, and its colour is then chosen by the new place.
 */
#include "ui/parts/TightFill.h"

namespace {

Vertex Corner(Vec2 place, Vec2 uv, const Color& color)
{
  // Adding 0.5 rounds to the nearest byte: 0.5 becomes 128, not 127.
  const auto byte = [](float value) {
    return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
  };
  return {place.x, place.y, byte(color.r), byte(color.g), byte(color.b), byte(color.a), uv.x, uv.y};
}

}  // namespace

bool TightFill::Add(Quads& quads, const Image& image, const Place& place, const Shade& shade)
{
  const size_t corners = std::min(image.vertices.size(), image.uvs.size());
  if (corners == 0 || image.triangles.size() < 3) return false;
  // An incomplete last triangle is dropped: 8 numbers give 6 corners.
  for (size_t i = 0; i < image.triangles.size() / 3 * 3; i++) {
    const auto number = static_cast<size_t>(image.triangles[i]);
    if (number >= corners) continue;
    const Vec2 at = place(image.vertices[number]);
    const Vertex corner = Corner(at, image.uvs[number], shade(at));
    quads.vertices.push_back(corner);
    if (i % 3 == 0) quads.vertices.push_back(corner);
  }
  return true;
}
