#pragma once

// Not built yet: the start-up and its version check.

#include <string>

#include "platform/base/Delegate.h"

namespace Kel {

enum class ResourceVersionState { BigVersion, SameVersion, SmallVersion, PlatformError, ChannelError };

class GameManager {
 public:
  static GameManager* Instance()
  {
    static GameManager manager;
    return &manager;
  }
  void CheckVersion(const Delegate<void(ResourceVersionState)>& callback)
  {
    callback(ResourceVersionState::SameVersion);
  }
  std::string PackageUpdateUrl() { return ""; }
};

}  // namespace Kel
