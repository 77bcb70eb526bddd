#pragma once

// Not built yet: the version record that the content server has for this channel. Until then there is none.

#include <string>
#include <vector>

namespace Kel {

struct ServerVersionInfo {
  std::vector<std::string> ServerConfig;
  std::string GetServerUrl, WaylaidLogEnable;

  static const ServerVersionInfo* Held() { return nullptr; }
};

}  // namespace Kel
