#pragma once

#include "items/StoredBuildings.h"

// Not built yet: the build shop.
struct ThingFactoryUI {
  // What it keeps in stock, by item; none until it has counted.
  static inline auto& Recyclables = StoredBuildings::counts;
  static void InitRecyclables() {}
  // Only of what it sells. There is never less than none.
  static void ChangeStock(int defId, int by)
  {
    int* const stock = StoredBuildings::Of(defId);
    if (stock && *stock + by >= 0) *stock += by;
  }
};
