#pragma once

#include "core/SingleInstance.h"

// Runs something a little later: after some frames, which lets a panel or the map settle, or after some
// seconds.
class Defer : public SingleInstance<Defer> {
  REFLECTED
 public:
  static void Frames(int frameCount, Delegate<void()> task);  // 0 and less: at once
  static void Seconds(float seconds, Delegate<void()> task);  // 0: in the next frame
};
