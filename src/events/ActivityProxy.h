#pragma once

// Not built yet: daily gifts, notices and rewards for buying gems. Until then there is nothing new.

#include "core/Proxy.h"
#include "net/records/events.h"

class ActivityProxy : public Proxy<ActivityProxy> {
 public:
  bool loginHintState = false, noticeHintState = false, rechargeRewardState = false;
  void UpdateNoticeData(const Vo::MapOf<Vo::GmSaveNotice>& noticeDict) {}
};
