#pragma once

#include <functional>

// Arranges the text of a bubble.
struct Words {
  // Makes the lines as short as possible without adding a line, so that no single word stands in the last
  // one. `height` returns the height of the text at the current width.
  static void Balance(int& width, int widest, const std::function<float()>& height);
};
