/*
 * Moves an object along a curve given by three points. BeginWithSpeed turns the curve's length
 * into a duration and passes it to Begin, which stores the points before RunOrJump.
 */
#include "ui/motion/TweenPositionBezier.h"

#include "platform/base/Reflection.h"

REFLECT(TweenPositionBezier, Tween, point0, point1, point2)

Vec3 TweenPositionBezier::__GetBezierValue(float t) const
{
  const auto between = [t](Vec3 from, Vec3 to) { return from + (to - from) * t; };
  // Blends along both sides, then between the results: (0,0), (10,20) and (20,0) at 0.5 give
  // (5,10) and (15,10), then (10,10).
  return between(between(point0, point1), between(point1, point2));
}

float TweenPositionBezier::GetLength(int precision) const
{
  float length = 0;
  // Straight pieces cut the bends, so the sum comes out slightly short on a bent curve; a
  // precision of 0 or less gives 0.
  for (int i = 1; i <= precision; i++) {
    const auto at = [&](int piece) {
      return __GetBezierValue(static_cast<float>(piece) / static_cast<float>(precision));
    };
    length += (at(i) - at(i - 1)).length();
  }
  return length;
}

void TweenPositionBezier::OnUpdate(float factor, bool)
{
  SetValue(__GetBezierValue(factor));
}

Ref<TweenPositionBezier> TweenPositionBezier::Begin(Object& go, Vec3 p0, Vec3 p1, Vec3 p2, float duration,
                                                    bool setBeginPos)
{
  const auto tween = Tween::Begin<TweenPositionBezier>(go, duration);
  tween->point0 = p0;
  tween->point1 = p1;
  tween->point2 = p2;
  if (setBeginPos) go.localPosition = p0;
  tween->RunOrJump();
  return tween;
}

Ref<TweenPositionBezier> TweenPositionBezier::BeginWithSpeed(Object& go, Vec3 p0, Vec3 p1, Vec3 p2,
                                                             float speed, bool setBeginPos, int lenPrecision)
{
  // Serves just to measure the curve; the tween that moves the object comes from Begin.
  TweenPositionBezier way;
  way.point0 = p0;
  way.point1 = p1;
  way.point2 = p2;
  // A length of 100 at speed 50 gives 2; a speed of 0 or less gives 0.
  const float duration = speed > 0 ? way.GetLength(lenPrecision) / speed : 0;
  return Begin(go, p0, p1, p2, duration, setBeginPos);
}
