#pragma once

#include <string>

class Object;

// Tells a player who taps something that it must be dragged, or why it can't be. The text is over the town,
// beside the tip.
struct DragHint {
  static constexpr float readingTime = 3.5f;  // seconds for which the tip stays

  // With an icon the text is beside the tip over that icon.
  static void Show(const std::string& textId, const Object* icon = nullptr);
  static void Teach(const std::string& textId, const Object* icon = nullptr);  // only beginners
};
