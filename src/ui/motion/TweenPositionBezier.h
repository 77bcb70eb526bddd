#pragma once

#include "platform/tween/Tween.h"

// Moves its object along a curve that bends towards one point.
class TweenPositionBezier : public Tween {
  REFLECTED
 public:
  Vec3 point0, point1, point2;  // start, the point that bends the curve, end

  Vec3 value() const { return object()->localPosition; }
  void SetValue(Vec3 position) { object()->localPosition = position; }
  Vec3 __GetBezierValue(float t) const;
  float GetLength(int precision) const;  // measured with this many straight lines

  static Ref<TweenPositionBezier> Begin(Object& go, Vec3 p0, Vec3 p1, Vec3 p2, float duration,
                                        bool setBeginPos);
  static Ref<TweenPositionBezier> BeginWithSpeed(Object& go, Vec3 p0, Vec3 p1, Vec3 p2, float speed,
                                                 bool setBeginPos, int lenPrecision = 50);

 protected:
  void OnUpdate(float factor, bool finished) override;
};
