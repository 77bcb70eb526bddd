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
  enum class Unit { Seconds, Frames };
  struct Registration {
    Unit unit;
    float interval;
    float passed = 0;
    HeartBeatDelegate action;
    Args parameters;
    bool isCancelled = false;
  };

  void Regist(Unit unit, float delta, HeartBeatDelegate action, Args param);
  void Advance(Unit unit, float by);
  void InvokeTimeOut();

  std::vector<std::shared_ptr<Registration>> registrations_;
  double lastTime_ = 0;
  Delegate<void()> onTimeOut_;
};

}  // namespace Heartbeat
