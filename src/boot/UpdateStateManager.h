#pragma once

// Not built yet: which version of the resources is in use.

#include <string>

#include "platform/device/Application.h"

namespace Kel {

struct UpdateStateManager {
  static std::string ShowResourceVersion() { return Application::version; }
};

}  // namespace Kel
