#pragma once

#include <string>

// How many seconds a text must stay on the screen, so that everybody can read it.
struct ReadingTime {
  static float Of(const std::string& text);
};
