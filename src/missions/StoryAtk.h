#pragma once

#include "net/records/orders.h"
#include "platform/base/Reflected.h"

// The server's answer when a travel has begun.
struct StoryAtk {
  REFLECTED_RECORD
  std::shared_ptr<Vo::Story> storyVo;
  Vo::MapOf<Vo::Mission> missionVoList;
};
