#pragma once

// Evenly spread random numbers for everything that isn't a secret. `Seed` makes them repeat, for tests.
struct Random {
  static int Int(int from, int to);  // without `to`; `from` when there is nothing between
  static float Float(float from, float to);
  static void Seed(unsigned seed);
};
