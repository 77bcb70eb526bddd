#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/Singleton.h"
#include "platform/base/Event.h"

// One countdown in whole seconds, with all who follow it.
struct TimerWrapData : std::enable_shared_from_this<TimerWrapData> {
  using UpdateDelegate =
      Delegate<void(int leftSeconds, const std::string& strLeftSeconds, const Args& param)>;
  using EndDelegate = Delegate<void(const Args& param)>;

  std::string TimerName;
  int TimerStringMode = 0;  // how the seconds left are written
  int TimerSecond = 0;      // as given by the last who listened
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
  void Update();
};

// Countdowns by name. Who asks for a running one joins it: it goes on from where it is.
class TimerWrap : public SingletonProvider<TimerWrap> {
 public:
  using UpdateDelegate = TimerWrapData::UpdateDelegate;
  using EndDelegate = TimerWrapData::EndDelegate;

  std::shared_ptr<TimerWrapData> ListenToTimer(const std::string& timerName,
                                               const UpdateDelegate& updateFunction,
                                               const EndDelegate& endFunction, int Seconds,
                                               bool bUpdateNow = true, int stringMode = 0);
  bool HaveTimer(const std::string& timerName) const { return mDicTimer.contains(timerName); }
  void DestroyTimer(const std::string& timerName);  // nobody is told of an end
  void DestroyAllTimer();

 private:
  std::map<std::string, std::shared_ptr<TimerWrapData>> mDicTimer;
};
