#pragma once

#include "platform/tween/Tween.h"

// Moves, scales, rotates or fades its object. Tweens of different kinds can run at the same time, and their
// values may be changed while they run. Fading changes the object's panel, or otherwise its widget or
// picture.
class ValueTween : public Tween {
  REFLECTED
 public:
  MEMBER_ENUM(Kind, Position, Scale, Rotation, Alpha)
  Kind kind = Kind::Position;
  Vec4 from, to;  // x is the alpha

  // Starts at the current value.
  static Ref<ValueTween> Begin(Object& object, Kind kind, float duration, Vec4 to);
  static Ref<ValueTween> Find(const Object& object, Kind kind);
  static Vec4 Read(const Object& object, Kind kind);
  static void Write(Object& object, Kind kind, Vec4 value);

  void SetStartToCurrentValue() override { from = Read(*object(), kind); }
  void SetEndToCurrentValue() override { to = Read(*object(), kind); }

 protected:
  void OnUpdate(float factor, bool finished) override;
};
