#pragma once

#include "platform/base/Ref.h"

class PartyCtrller;

// The fair on the map; there is only one.
struct PartyCtrllerManager {
  static inline Ref<PartyCtrller> partyCtrller;
};
