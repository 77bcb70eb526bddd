/*
 * Evaluates a curve made of points with slopes, and reads such curves from text. At relies on
 * times that strictly rise, which Read checks. Read changes `keys` only after the whole text has
 * proved valid.
 */
#include "platform/tween/Curve.h"

#include "platform/base/Reflection.h"
#include "platform/base/Text.h"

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
  // Cubic Hermite piece; slopes are per unit of time, hence the factor `length`. From (0, 0) to
  // (2, 4) with slopes 2, time 1 gives t = 0.5 and 0.5 + 2 - 0.5 = 2.
  const float t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
         (t3 - t2) * length * b.in;
}

bool Curve::Read(std::string_view text)
{
  std::vector<Key> read;
  std::vector<size_t> plain;  // points without slopes
  for (const auto& part : Text::Split(text, ";")) {
    float numbers[4];
    const int count = ReadNumbers(part, numbers);
    if (count != 2 && count != 4) return false;
    // Equal times would make At divide by zero.
    if (!read.empty() && numbers[0] <= read.back().time) return false;
    if (count == 2) plain.push_back(read.size());
    read.push_back({numbers[0], numbers[1], count == 4 ? numbers[2] : 0, count == 4 ? numbers[3] : 0});
  }
  const auto slope = [&](size_t from) {
    if (from + 1 >= read.size()) return 0.0f;
    return (read[from + 1].value - read[from].value) / (read[from + 1].time - read[from].time);
  };
  // Done after the loop above, because the slope after a point needs the next point.
  for (const size_t i : plain) {
    read[i].in = i > 0 ? slope(i - 1) : 0;
    read[i].out = slope(i);
  }
  keys = std::move(read);
  return true;
}
