#pragma once

#include "platform/tween/Tween.h"

// Moves, scales, turns or fades its object. Several, of different kinds, run side by side; their ends may be
// changed meanwhile. Fading takes the object's panel, else its widget or other picture.
class ValueTween : public Tween {
  REFLECTED
 public:
  MEMBER_ENUM(Kind, Position, Scale, Rotation, Alpha)
  Kind kind = Kind::Position;
  Vec4 from, to;  // an alpha stands in x

  // From the value as it is now.
  static Ref<ValueTween> Begin(Object& object, Kind kind, float duration, Vec4 to);
  static Ref<ValueTween> Find(const Object& object, Kind kind);
  static Vec4 Read(const Object& object, Kind kind);
  static void Write(Object& object, Kind kind, Vec4 value);

  void SetStartToCurrentValue() override { from = Read(*object(), kind); }
  void SetEndToCurrentValue() override { to = Read(*object(), kind); }

 protected:
  void OnUpdate(float factor, bool finished) override;
};
