#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/drawing/Display.h"

// Collects quads and draws them in few batches. If a quad doesn't overlap anything that was added since an
// earlier batch of the same style, it is added to that batch. A batch costs the driver as much as hundreds of
// quads.
//   const size_t begin = batches.vertices.size();
//   batches.vertices.push_back(...);
//   batches.Add(style, begin);
//   batches.Draw();
class Batches {
 public:
  std::vector<Vertex> vertices;  // in pixels, four for each quad

  void Add(const Display::Style& style, size_t begin);  // adds the vertices from `begin` on
  void Draw();                                          // also removes them

 private:
  static constexpr int tiles = 64;  // the screen is divided into this many rows and columns

  struct Area {
    int top, bottom;        // first and last row of tiles
    std::uint64_t columns;  // one bit for each column
  };
  struct Batch {
    Display::Style style;
    std::array<std::uint64_t, tiles> covered{};
    int firstRun = -1, lastRun = -1;

    bool Covers(const Area& area) const;
    void Cover(const Area& area);
  };
  struct Run {  // first and last vertex
    size_t begin, end;
    int next;
  };

  Area AreaOf(size_t begin) const;
  Batch& BatchFor(const Display::Style& style, const Area& area);

  // Kept for the next frame, so that no new memory is needed.
  std::vector<Batch> batches_;
  std::vector<Run> runs_;
  std::vector<Vertex> joined_;
};
