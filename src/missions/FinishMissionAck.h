#pragma once

#include "net/records/orders.h"
#include "platform/base/Reflected.h"

// The server's answer when the reward of an achievement was given.
struct FinishMissionAck {
  REFLECTED_RECORD
  Vo::MapOf<Vo::Mission> missionVoList;  // other missions that changed with it
  int32_t missionId = 0;
};
