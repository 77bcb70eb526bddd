#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"

// Changes something over time; a subclass says what. The factor runs from 0 to 1 over the duration, after the
// delay. A run that isn't repeated ends exactly on its end, switches the component off, then reports once.
class Tween : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Style, Once, Loop, PingPong)
  MEMBER_ENUM(Easing, Linear, EaseInOut)

  float duration = 1, delay = 0;
  Style style = Style::Once;
  Easing easing = Easing::Linear;
  Curve curve;  // on top of the easing when it has keys
  Event<> onFinished;

  void PlayForward();  // on from where it stands
  void PlayReverse();
  void ResetToBeginning();  // to the start of the direction in which it plays
  void Sample(float factor, bool finished);
  float factor() const { return factor_; }

  virtual void SetStartToCurrentValue() {}
  virtual void SetEndToCurrentValue() {}

  // The object's tween of that class, rewound and running; made when missing. Without any duration it applies
  // its end and stays off.
  template <class T>
  static Ref<T> Begin(Object& object, float duration)
  {
    auto tween = object.Get<T>();
    if (!tween) tween = object.Add<T>();
    tween->Rewind(duration);
    return tween;
  }

 protected:
  virtual void OnUpdate(float factor, bool finished) = 0;
  void Rewind(float duration);
  // After its ends are set: runs, or jumps to the end when there is no time for a run.
  void RunOrJump();

  void OnEnable() override;
  void Update() override;

 private:
  float factor_ = 0;
  float waited_ = 0;
  bool isForward_ = true;
};
