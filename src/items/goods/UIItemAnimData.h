#pragma once

#include "platform/base/Vector.h"

// The flight of one gained thing to its place on the screen.
struct UIItemAnimData {
  bool hasAnim = false;
  int itemDefId = -1;
  int itemCount = 0;
  Vec3 startPos;

  void Init(bool animated, int item, int count, Vec3 start) { *this = {animated, item, count, start}; }
};
