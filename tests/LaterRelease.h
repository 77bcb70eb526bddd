#pragma once

#include <string>

#include "core/basics/Version.h"
#include "platform/device/Application.h"

// The version of a release of new content for this program.
inline std::string LaterRelease(int by = 1)
{
  const Kel::Version present(Application::version);
  return std::to_string(present.master) + "." + std::to_string(present.minor) + "." +
         std::to_string(present.revised + by);
}
