#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Vector.h"

struct Image;
struct Texture;

// A corner of a quad, as the display takes it.
struct Vertex {
  float x = 0, y = 0;
  std::uint8_t r = 255, g = 255, b = 255, a = 255;
  float u = 0, v = 0;  // 0..1 of the texture, v downward
};

// The point of a quad at so much of its way to the right and up, 0..1 each.
Vertex Between(const Vertex* corners, float right, float up);

// What a renderer shows, four corners a quad: lower left, upper left, upper right, lower right. Positions are
// in the space of its object. The list is used again each frame, so that filling it costs no memory.
struct Quads {
  std::vector<Vertex> vertices;
  // Quads from `first` on show another texture than the renderer's own.
  struct Change {
    size_t first;
    Texture* texture;
  };
  std::vector<Change> changes;

  void Use(Texture* texture);
  void Add(const Rect& place, const Rect& uv, const Color& color);
  void Add(const Rect& place, const Rect& uv, const Color& top, const Color& bottom);
  // A picture that fills `place` with its full size, cut-off edges included.
  void AddImage(const Image& image, const Rect& place, const Color& color);
  // The same, but its borders keep their size.
  void AddSliced(const Image& image, const Rect& place, const Color& color, bool fillsCentre = true);
  void clear();
  size_t count() const { return vertices.size() / 4; }
};
