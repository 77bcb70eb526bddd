#pragma once

#include <vector>

#include "server/core/GameData.h"

// One issue of the newspaper. They follow each other without a gap; 0 is the time before the first. Each
// prints what was counted while the one before it was out.
struct Issue {
  int number = 0, composeId = 0;
  int begin = 0, end = 0;  // Unix seconds; the end belongs to the next one
  std::vector<int> lists;  // that it prints

  static Issue Numbered(const GameData& data, int number);
  static Issue At(const GameData& data, int moment);
  Issue Next(const GameData& data) const { return Numbered(data, number + 1); }
};
