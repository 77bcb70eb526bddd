#pragma once

#include "config/data/items.h"

// What an offer of the store costs now: more with each piece bought, less in its days of discount.
struct Module_item_storeConfigX {
  static int GetRealTimePrice(const Module_item_storeConfig* row);
  static int GetFakeRealTimePrice(const Module_item_storeConfig* row);  // counts what would be bought
  static bool IsEventRelated(const Module_item_storeConfig* row);
};
