#pragma once

#include "config/data/MissionConditionType.h"

// Something that a player did. Missions, presents and rankings may count it. Answers report it with
// `Town::Did`. A feature that counts it adds an `OnDeed`, see Answers.h.
struct Deed {
  MissionConditionType type = MissionConditionType::None;
  int thing = 0;
  int count = 1;
};
