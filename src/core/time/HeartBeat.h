#pragma once

#include <memory>
#include <vector>

#include "core/basics/SingleInstance.h"

namespace Heartbeat {

// Gets the number of intervals that have passed and the parameters of its registration.
using HeartBeatDelegate = Delegate<void(int firecount, const Args& param)>;

// Calls back every so many seconds or frames. A callback is known by its target and method: registering it
// again changes its interval and starts it anew. It runs in the first frame after its interval, and only once
// even when several intervals have passed; the rest of the time is dropped. Only `Cancel` ends it. The clock
// also counts while the device sleeps, and never goes back.
class HeartBeat : public SingleInstance<HeartBeat> {
  REFLECTED
 public:
  void RegistFunByTime(float delta, int fireCount, HeartBeatDelegate action, Args param = {});
  void RegistFunByFrame(float delta, int fireCount, HeartBeatDelegate action, Args param = {});
  void Cancel(const HeartBeatDelegate& action);
  void ClearAll();

  // The time-out of the exchange with the server. There is only one at a time.
  void StartCounting(float waitResponseTime, Delegate<void()> timeOut);
  void StopCounting();

 protected:
  void Awake() override;
  void Update() override;

 private:
  static constexpr int TYPE_TIMER = 1, TYPE_FRAME = 2;  // the interval counts seconds or frames
  struct HeartBeatData {
    int type;
    float _fdelta;          // the interval
    float _fdeltaTime = 0;  // what has passed of it
    HeartBeatDelegate action;
    Args actionparams;
    bool isCancelled = false;

    int Type() const { return type; }  // for scripts
  };

  void Regist(int type, float delta, HeartBeatDelegate action, Args param);
  void Advance(int type, float by);
  void invokeAction();

  std::vector<std::shared_ptr<HeartBeatData>> _arrData;
  double lastTime_ = 0;
  Delegate<void()> onTimeOut;
};

}  // namespace Heartbeat
