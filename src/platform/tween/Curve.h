#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Reflected.h"

// A value that changes with time. The curve goes smoothly through its points. Before the first and after the
// last it stays the same, and without points it is 0.
struct Curve {
  REFLECTED_RECORD
  struct Key {
    REFLECTED_RECORD
    float time = 0, value = 0, in = 0, out = 0;  // `in` and `out` are the slopes before and after the point
  };
  std::vector<Key> keys;

  float At(float time) const;
  // Reads points from a layout: "time value" or "time value in out", with ";" between them. Without slopes
  // the curve is a straight line from point to point.
  bool Read(std::string_view text);
  bool empty() const { return keys.empty(); }
};
