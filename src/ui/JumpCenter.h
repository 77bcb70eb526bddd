#pragma once

// Not built yet: leads the player to where a thing is made or sold.

#include "core/Singleton.h"

class JumpCenter : public SingletonProvider<JumpCenter> {
 public:
  int itemID = 0;  // to be shown by the window that opens next
};
