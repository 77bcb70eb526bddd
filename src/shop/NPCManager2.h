#pragma once

// Not built yet: the customers. Until then nobody stands in the way.

#include "core/Grid.h"
#include "core/Proxy.h"
#include "platform/base/Delegate.h"
#include "platform/base/Routine.h"

class NPCManager2 : public Proxy<NPCManager2> {
 public:
  bool IsGridAvaliable(const Grid& grid) const { return true; }
  bool IsAreaGridAvaliable(const Grid& start, const Grid& end) const { return true; }

  // Loads them ahead; the progress is told once for each.
  static int AdvanceResourceCount() { return 0; }
  static Routine LoadAllNPCPrefabAsync(Delegate<void(float)> progress) { co_return; }
};
