#pragma once

#include <vector>

#include "platform/base/Enum.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"

// Base of what changes one property of an object along curves: after a delay, over a length, and again after
// an interval when it loops. A subclass says how many curves it has and what their values do.
class IceAnimator : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(EState, STOP, DELAY, PLAY, INTERVAL, PINGPONG)
  MEMBER_ENUM(ELoopMode, ONCE, LOOP, PINGPONG)
  MEMBER_ENUM(EBlendingMode, IGNORE_LATTER, SWITCH_TO_LATTER, THROW_EXCEPTION)  // what a second start does
  MEMBER_ENUM(ETimerMode, ENGINE_TIMER, SYSTEM_TIMER)
  using StateDelegate = Delegate<void(IceAnimator* animator, EState oldState, EState newState)>;

  Ref<Object> target;  // none: its own object
  std::vector<Curve> curves;
  EBlendingMode BlendingMode = EBlendingMode::SWITCH_TO_LATTER;
  ETimerMode TimerMode = ETimerMode::ENGINE_TIMER;
  ELoopMode LoopMode = ELoopMode::ONCE;
  float AnimationDelay = 0, AnimationLength = 0.5f, LoopInterval = 0;
  bool AutoPlay = false;
  StateDelegate OnStateChanged;
  Delegate<void(IceAnimator*)> DisposableOnFinish;  // once

  Ref<Object> Target() const { return target ? target : object(); }
  EState State() const { return state; }
  bool IsPlaying() const { return state != EState::STOP && !bPause; }

  bool Play();
  void Finish();  // at its end, at once
  void Stop();    // where it is
  void Pause() { bPause = true; }
  void Resume() { bPause = false; }
  void Sample(float timeArg);
  void ResetToInitialState();
  virtual void ResetToStaticState() {}  // at rest
  void DupCurve(int index);             // for all of its curves
  virtual void CopyTo(IceAnimator& other) const;

 protected:
  explicit IceAnimator(int curveCount) : curves(static_cast<size_t>(curveCount)) {}

  virtual void OnStop() {}
  virtual void OnPlay() {}
  virtual void OnStartPlay() {}  // each time it begins from the start
  virtual void OnUpdate() {}
  virtual void Interpolate(const std::vector<float>& args) = 0;

  float StepTime();
  void Start() override;
  void LateUpdate() override;

 private:
  void SetState(EState newState);
  void Animate();
  void Wait(float seconds, float step);

  bool bPause = false;
  EState state = EState::STOP;
  float interpolationArg = 0;  // how far the present state has come
  double prevUpdate = 0;
  std::vector<float> args;
};
