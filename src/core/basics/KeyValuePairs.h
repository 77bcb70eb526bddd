#pragma once

#include <string>

#include "platform/base/Reflected.h"

// A name with a value, for lists. Only for scripts.
struct StringIntPair {
  REFLECTED_RECORD
  std::string key;
  int value = 0;
};
struct StringStringPair {
  REFLECTED_RECORD
  std::string key, value;
};
struct StringFloatPair {
  REFLECTED_RECORD
  std::string key;
  float value = 0;
};
