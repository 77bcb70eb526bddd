#pragma once

#include <vector>

#include "platform/base/Enum.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"

// Base of animators that change a property of an object along curves. It starts after a delay, takes a
// certain time, and may repeat after an interval. A subclass gives the number of its curves and uses their
// values.
class IceAnimator : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(EState, STOP, DELAY, PLAY, INTERVAL, PINGPONG)
  MEMBER_ENUM(ELoopMode, ONCE, LOOP, PINGPONG)
  // What happens when it is started while it runs.
  MEMBER_ENUM(EBlendingMode, IGNORE_LATTER, SWITCH_TO_LATTER, THROW_EXCEPTION)
  MEMBER_ENUM(ETimerMode, ENGINE_TIMER, SYSTEM_TIMER)
  using StateDelegate = Delegate<void(IceAnimator* animator, EState oldState, EState newState)>;

  Ref<Object> target;  // if empty, its own object
  std::vector<Curve> curves;
  EBlendingMode BlendingMode = EBlendingMode::SWITCH_TO_LATTER;
  ETimerMode TimerMode = ETimerMode::ENGINE_TIMER;
  ELoopMode LoopMode = ELoopMode::ONCE;
  float AnimationDelay = 0, AnimationLength = 0.5f, LoopInterval = 0;
  bool AutoPlay = false;
  StateDelegate OnStateChanged;
  Delegate<void(IceAnimator*)> DisposableOnFinish;  // called only once

  Ref<Object> Target() const { return target ? target : object(); }
  void SetTarget(const Ref<Object>& value) { target = value; }  // only for scripts
  EState State() const { return state; }
  bool IsPlaying() const { return state != EState::STOP && !bPause; }

  bool Play();
  void Finish();  // jumps to the end
  void Stop();    // stops at the current value
  void Pause() { bPause = true; }
  void Resume() { bPause = false; }
  void Sample(float timeArg);
  void ResetToInitialState();
  virtual void ResetToStaticState() {}  // sets the normal value
  void DupCurve(int index);             // copies this curve to all others
  virtual void CopyTo(IceAnimator& other) const;

 protected:
  explicit IceAnimator(int curveCount) : curves(static_cast<size_t>(curveCount)) {}

  virtual void OnStop() {}
  virtual void OnPlay() {}
  virtual void OnStartPlay() {}  // called each time it starts from the beginning
  virtual void OnUpdate() {}
  virtual void Interpolate(const std::vector<float>& args) = 0;

  float getDeltaTime();  // seconds since the last step, by its own timer
  void Start() override;
  void LateUpdate() override;

 private:
  void SetState(EState newState);
  void Animate();
  void Wait(float seconds, float step);

  bool bPause = false;
  EState state = EState::STOP;
  float interpolationArg = 0;  // progress of the current state, from 0 to 1
  double prevUpdate = 0;
  std::vector<float> args;
};
