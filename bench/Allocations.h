#pragma once

// Counts how often the program has asked for memory.
struct Allocations {
  static inline int count = 0;
};
