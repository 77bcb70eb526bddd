#pragma once

#include <string>

#include "platform/base/Value.h"

namespace Kel {

// A message of the start-up: a name of `NotiConst`, and what belongs to it.
struct NotiData {
  std::string evName;
  Value evParam;
};

}  // namespace Kel
