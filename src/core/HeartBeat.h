#pragma once

#include <memory>
#include <vector>

#include "core/SingleInstance.h"

namespace Heartbeat {

// Told how many whole intervals have passed, and the parameters it was registered with.
using HeartBeatDelegate = Delegate<void(int firecount, const Args& param)>;

// Calls back every so many seconds or frames. A callback is known by its target and method: registering it
// again changes its interval and begins it anew. It fires on the first frame at or after its interval, once,
// however many intervals have passed; the time beyond them is dropped. Only `Cancel` ends a registration. The
// time is that of a clock that counts a sleep of the device too and never goes back.
class HeartBeat : public SingleInstance<HeartBeat> {
  REFLECTED
 public:
  void RegistFunByTime(float delta, int fireCount, HeartBeatDelegate action, Args param = {});
  void RegistFunByFrame(float delta, int fireCount, HeartBeatDelegate action, Args param = {});
  void Cancel(const HeartBeatDelegate& action);
  void ClearAll();

  // The one time-out of the running exchange with the server.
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
