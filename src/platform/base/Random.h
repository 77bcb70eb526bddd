#pragma once

// Random numbers for everything except secrets. With `Seed` tests get the same numbers each time.
struct Random {
  static int Int(int from, int to);  // below `to`; `from` when there is no other number
  static float Float(float from, float to);
  static void Seed(unsigned seed);
};
