#pragma once

#include "core/basics/SingleInstance.h"

// Runs a function later: after some frames, which gives a panel or the map time to be laid out, or after some
// seconds.
class Defer : public SingleInstance<Defer> {
  REFLECTED
 public:
  static void Frames(int frameCount, Delegate<void()> task);  // at once for 0 and less
  static void Seconds(float seconds, Delegate<void()> task);  // in the next frame for 0
};
