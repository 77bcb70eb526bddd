#pragma once

#include "config/data/MissionConditionType.h"

// Something that a player did and that missions, extra drops or rankings may count. Answers report it with
// `Town::Did`; who counts it enters an `OnDeed`, see Answers.h.
struct Deed {
  MissionConditionType type = MissionConditionType::None;
  int thing = 0;
  int count = 1;
};
