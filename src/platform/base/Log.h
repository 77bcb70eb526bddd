#pragma once

#include <deque>
#include <string>

// The platform's log: lines go to the standard error stream, and the last ones are kept for the viewer.
struct Log {
  enum class Level { Debug, Info, Warning, Error };
  struct Line {
    Level level;
    std::string text;
  };

  static bool enabled;  // errors and warnings are written in any case
  static void Write(Level level, std::string text);
  static const std::deque<Line>& lines();
};
