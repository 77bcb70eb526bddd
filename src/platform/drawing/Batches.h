#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/drawing/Display.h"

// Quads on their way to the display, in as few batches as their order allows. What lies beside all that came
// since joins an earlier batch of its style: each one costs the driver as much as hundreds of quads, and
// pictures with a number each would take two batches a piece.
//   const size_t begin = batches.vertices.size();
//   batches.vertices.push_back(...);
//   batches.Add(style, begin);
//   batches.Draw();
class Batches {
 public:
  std::vector<Vertex> vertices;  // in pixels, four a quad

  void Add(const Display::Style& style, size_t begin);  // those from `begin` on
  void Draw();                                          // and forgets them

 private:
  static constexpr int tiles = 64;  // the screen has so many by so many

  struct Area {
    int top, bottom;        // tiles, both included
    std::uint64_t columns;  // a bit each
  };
  struct Batch {
    Display::Style style;
    std::array<std::uint64_t, tiles> covered{};
    int firstRun = -1, lastRun = -1;

    bool Covers(const Area& area) const;
    void Cover(const Area& area);
  };
  struct Run {  // of vertices
    size_t begin, end;
    int next;
  };

  Area AreaOf(size_t begin) const;
  Batch& BatchFor(const Display::Style& style, const Area& area);

  // Kept between frames, so that drawing one takes no new memory.
  std::vector<Batch> batches_;
  std::vector<Run> runs_;
  std::vector<Vertex> joined_;
};
