#pragma once

#include "net/records/orders.h"
#include "platform/base/Reflected.h"

// The reward of an achievement was given.
struct FinishMissionAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::Mission> missionVoList;  // what else has changed by it
  int32_t missionId = 0;
};
