#pragma once

#include <vector>

#include "server/core/GameData.h"

// One issue of the newspaper. Each begins when the one before it ends; number 0 is the time before the first
// issue. An issue prints what was counted during the issue before it.
struct Issue {
  int number = 0, composeId = 0;
  int begin = 0, end = 0;  // Unix seconds; at `end` the next issue begins
  std::vector<int> lists;  // the rankings that it prints

  // `composeId` names the row with its rankings.
  static Issue Numbered(const GameData& data, int number, int composeId);
  static int NumberAt(const GameData& data, int moment);
  // Uses the next row, as the game does, too.
  Issue Next(const GameData& data) const;
};
