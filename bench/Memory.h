#pragma once

#include <malloc.h>

// Returns how many bytes the game holds, as the C library counts them for the main thread.
inline long HeldMemory()
{
  const auto memory = mallinfo2();
  return static_cast<long>(memory.uordblks + memory.hblkhd);
}
