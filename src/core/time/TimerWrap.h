#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/basics/Singleton.h"
#include "platform/base/Event.h"

// One countdown in whole seconds, with its listeners.
struct TimerWrapData : std::enable_shared_from_this<TimerWrapData> {
  using UpdateDelegate =
      Delegate<void(int leftSeconds, const std::string& strLeftSeconds, const Args& param)>;
  using EndDelegate = Delegate<void(const Args& param)>;

  std::string TimerName;
  int TimerStringMode = 0;  // how the remaining seconds are written
  int TimerSecond = 0;      // from the last listener that joined
  int TimerSecondLeft = 0;
  bool bEnd = true;
  Args actionparams;
  Event<int, const std::string&, const Args&> UpdateFunction;
  Event<const Args&> EndFunction;

  std::shared_ptr<TimerWrapData> SetCallBackParam(Args callbackParam);
  void StartTimer(bool bUpdateNow);
  void UpdateByHeartBeat(int firecount, const Args& param);
  void End();
  void Destroy();

 private:
  void Update(int leftSeconds, const std::string& strLeftSeconds);
  std::string text() const;  // of the remaining seconds

  double end_ = 0;  // in `Clock::source().Seconds()`
  // A script's `Destroy` may fail. Then the heart beat notices by `life_` that this object is gone.
  Tracked life_;
  const Delegate<void(int firecount, const Args& param)> beat_{
      &life_, [this](int firecount, const Args& param) { UpdateByHeartBeat(firecount, param); }};
};

// Countdowns by name. If a countdown with that name is running, the caller joins it, and it isn't started
// anew.
class TimerWrap : public SingletonProvider<TimerWrap> {
 public:
  using UpdateDelegate = TimerWrapData::UpdateDelegate;
  using EndDelegate = TimerWrapData::EndDelegate;

  std::shared_ptr<TimerWrapData> ListenToTimer(const std::string& timerName,
                                               const UpdateDelegate& updateFunction,
                                               const EndDelegate& endFunction, int Seconds,
                                               bool bUpdateNow = true, int stringMode = 0);
  bool HaveTimer(const std::string& timerName) const { return mDicTimer.contains(timerName); }
  void DestroyTimer(const std::string& timerName);  // without announcing an end
  void DestroyAllTimer();

 private:
  std::map<std::string, std::shared_ptr<TimerWrapData>> mDicTimer;
};
