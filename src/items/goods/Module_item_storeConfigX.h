#pragma once

#include "config/data/items.h"

// The present price of an offer in the store. It rises with each one bought and is lower on days with a
// discount.
struct Module_item_storeConfigX {
  static int GetRealTimePrice(const Module_item_storeConfig* row);
  // Also counts the things that are only chosen so far.
  static int GetFakeRealTimePrice(const Module_item_storeConfig* row);
  static bool IsEventRelated(const Module_item_storeConfig* row);
};
