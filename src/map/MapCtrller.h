#pragma once

// Not built yet: the town. Until then it stands at once.

#include "platform/base/Delegate.h"

class MapCtrller {
 public:
  static MapCtrller* I;
  static inline bool IsInitPut = false;  // while the town is being set up
  void Init(const Delegate<void()>& done) { done(); }
  void ClearAllThings() {}
};
inline MapCtrller* MapCtrller::I = new MapCtrller();
