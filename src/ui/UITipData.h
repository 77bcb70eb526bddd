#pragma once

#include "core/HeartBeat.h"
#include "platform/scene/Object.h"

// A tip that is shown: what it belongs to, and when it goes. Only `UITipHelper` makes them.
class UITipData : public std::enable_shared_from_this<UITipData> {
 public:
  Ref<Object> BindTarget, TipPrefab, TipObject;
  Vec2 LocalScreenOffset;
  bool mbCloseOthers = false;
  bool mbStayWhenOnTip = false;  // it stays while a finger is on it, and goes a little later
  bool bHoverTip = false;        // one is
  bool bNeedFix = true;          // it is placed beside its target
  bool TimeoutClose = true;      // the timer may close it

  void StartCloseTimer();  // begins anew when it runs
  void EndCloseTimer();
  void ListenToHover();
  void DestroyMe();

 private:
  void OnTimer(int firecount, const Args& param);
  Heartbeat::HeartBeatDelegate timer_;
};
using UITipDataPtr = std::shared_ptr<UITipData>;
