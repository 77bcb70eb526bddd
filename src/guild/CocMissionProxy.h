#pragma once

// Not built yet: the missions of the player's guild.

#include "core/Proxy.h"

class CocMissionProxy : public Proxy<CocMissionProxy> {
 public:
  void ClearCocMissionInfoDic() {}  // the player has left the guild
};
