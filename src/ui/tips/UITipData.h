#pragma once

#include "core/time/HeartBeat.h"
#include "platform/scene/Object.h"

// A tip on the screen: its target, and when it closes. Only `UITipHelper` makes these.
class UITipData : public std::enable_shared_from_this<UITipData> {
 public:
  Ref<Object> BindTarget, TipPrefab, TipObject;
  Vec2 LocalScreenOffset;
  bool mbCloseOthers = false;
  bool mbStayWhenOnTip = false;  // stays open while a finger is on it, and then a little longer
  bool bHoverTip = false;        // a finger is on it
  bool bNeedFix = true;          // placed beside its target
  bool TimeoutClose = true;      // the timer may close it

  void StartCloseTimer();  // starts the time again if it is running
  void EndCloseTimer();
  void ListenToHover();
  void DestroyMe();

 private:
  void OnTimer(int firecount, const Args& param);
  Heartbeat::HeartBeatDelegate timer_;
};
using UITipDataPtr = std::shared_ptr<UITipData>;
