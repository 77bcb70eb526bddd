#pragma once

#include <string>

class PatchSlot;

// Patches of constructors that are left to the compiler. They have no body that could call the slot, so for
// components the scene tells when one is made. The weaver calls these slots "(made)".
struct UnwrittenConstructors {
  // The slot of that class, which is called from now on; none when it isn't such a component.
  static PatchSlot* Watch(const std::string& type);
};
