#pragma once

#include <string>

class PatchSlot;

// Patches for constructors that aren't written in the code. They have no body in which the slot could be
// called, so the scene reports each new component. The weaver names these slots "(made)".
struct UnwrittenConstructors {
  // Returns the slot of a class, which is called from now on. None when the class has no such slot.
  static PatchSlot* Watch(const std::string& type);
};
