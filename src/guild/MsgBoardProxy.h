#pragma once

// Not built yet: what the members of the player's guild write to each other.

#include "core/Proxy.h"

class MsgBoardProxy : public Proxy<MsgBoardProxy> {
 public:
  void ClearChatCocDic() {}  // the player is in another guild
};
