#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "platform/scene/Object.h"
#include "platform/tween/Curve.h"

// Changes something with time; a subclass decides what. After the delay a factor goes from 0 to 1. If it
// isn't repeated, it ends exactly at its end value, disables the component and then calls `onFinished`.
class Tween : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(Style, Once, Loop, PingPong)
  MEMBER_ENUM(Easing, Linear, EaseInOut)

  float duration = 1, delay = 0;
  Style style = Style::Once;
  Easing easing = Easing::Linear;
  Curve curve;  // if it has points, it is applied after the easing
  Event<> onFinished;

  void PlayForward();  // continues from the current factor
  void PlayReverse();
  void ResetToBeginning();  // to the start for the current direction
  void Sample(float factor, bool finished);
  float factor() const { return factor_; }

  virtual void SetStartToCurrentValue() {}
  virtual void SetEndToCurrentValue() {}

  // Starts the object's tween of this class from the beginning. If there is none, it is added. With duration
  // 0 it only sets the end value.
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
  // Call it when the values are set. It starts the tween, or sets the end value if the duration is 0.
  void RunOrJump();

  void OnEnable() override;
  void Update() override;

 private:
  float factor_ = 0;
  float waited_ = 0;
  bool isForward_ = true;
};
