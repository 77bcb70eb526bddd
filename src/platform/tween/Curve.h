#pragma once

#include <string_view>
#include <vector>

#include "platform/base/Reflected.h"

// A value over time through keys, cubic between them. It holds its ends, and is 0 without any key.
struct Curve {
  REFLECTED_RECORD
  struct Key {
    REFLECTED_RECORD
    float time = 0, value = 0, in = 0, out = 0;  // and the slopes before and after
  };
  std::vector<Key> keys;

  float At(float time) const;
  // Keys as layouts write them, "time value" or "time value in out", parted by ";". Without slopes the line
  // goes straight from key to key.
  bool Read(std::string_view text);
  bool empty() const { return keys.empty(); }
};
