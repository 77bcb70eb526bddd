#pragma once

// Not built yet: likes, and the gift for those who like a town. Until then there is only what the server
// counts.

#include "core/Proxy.h"

class LikeProxy : public Proxy<LikeProxy>, public IProxy {
 public:
  void NewOrClear() override { Refresh(0, 0, 0, 0); }
  void Init(const GameInitAck&) override {}

  int currGiftItemId = 0, currGiftItemNum = 0, allSendGiftNum = 0;
  int sum_total = 0;  // likes of this town

  void Refresh(int itemId, int itemNum, int totalSendNum, int likeMeTotal)
  {
    currGiftItemId = itemId;
    currGiftItemNum = itemNum;
    allSendGiftNum = totalSendNum;
    sum_total = likeMeTotal;
  }
};
