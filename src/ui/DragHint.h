#pragma once

#include <string>

// For who taps what wants to be dragged: words over the town, beside the tip that the tap shows.
struct DragHint {
  static constexpr float readingTime = 2;  // that the tip stays

  static void Show(const std::string& textId);
};
