#pragma once

#include <deque>
#include <string>

// The log. Lines are written to the standard error stream, and the last ones are kept for the `LogViewer`.
struct Log {
  enum class Level { Debug, Info, Warning, Error };
  struct Line {
    Level level;
    std::string text;
  };

  static bool enabled;  // errors and warnings are always written
  static void Write(Level level, std::string text);
  static const std::deque<Line>& lines();
};
