#include "platform/tween/Curve.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(Curve::Key, time, value, in, out)
REFLECT_RECORD(Curve, keys)

float Curve::At(float time) const
{
  if (keys.empty()) return 0;
  if (time <= keys.front().time) return keys.front().value;
  if (time >= keys.back().time) return keys.back().value;
  size_t next = 1;
  while (keys[next].time <= time) next++;
  const Key &a = keys[next - 1], &b = keys[next];
  const float length = b.time - a.time;
  const float t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * length * b.in;
}
