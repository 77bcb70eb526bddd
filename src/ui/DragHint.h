#pragma once

#include <string>

// Tells a player who taps something that it must be dragged. The text is over the town, beside the tip.
struct DragHint {
  static constexpr float readingTime = 2;  // seconds for which the tip stays

  static void Show(const std::string& textId);
};
