#pragma once

#include <string>

#include "platform/base/Value.h"

namespace Kel {

// A message of the start-up: a name from `NotiConst` and its content.
struct NotiData {
  std::string evName;
  Value evParam;
};

}  // namespace Kel
