#pragma once

#include <cstdint>
#include <vector>

#include "platform/base/Vector.h"

struct Image;
struct Texture;

// A corner of a quad, in the form that the display needs.
struct Vertex {
  float x = 0, y = 0;
  std::uint8_t r = 255, g = 255, b = 255, a = 255;
  float u = 0, v = 0;  // from 0 to 1 of the texture, v downwards
};

// A point inside a quad. `right` and `up` go from 0 to 1.
Vertex Between(const Vertex* corners, float right, float up);

// The quads of a renderer, with four corners each: lower left, upper left, upper right, lower right.
// Positions are relative to its object. The list is used again each frame, so that no new memory is needed.
struct Quads {
  std::vector<Vertex> vertices;
  // The quads from `first` on use another texture than the renderer's own.
  struct Change {
    size_t first;
    Texture* texture;
  };
  std::vector<Change> changes;

  void Use(Texture* texture);
  void Add(const Rect& place, const Rect& uv, const Color& color);
  void Add(const Rect& place, const Rect& uv, const Color& top, const Color& bottom);
  // Draws a picture whose full size fills `place`, including edges that were cut off.
  void AddImage(const Image& image, const Rect& place, const Color& color);
  // The same, but the borders aren't scaled.
  void AddSliced(const Image& image, const Rect& place, const Color& color, bool fillsCentre = true);
  void clear();
  size_t count() const { return vertices.size() / 4; }
};
