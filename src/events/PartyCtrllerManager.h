#pragma once

#include "platform/base/Ref.h"

class PartyCtrller;

// The one fair that stands on the map.
struct PartyCtrllerManager {
  static inline Ref<PartyCtrller> partyCtrller;
};
