#pragma once

#include <string>
#include <vector>

#include "platform/base/Reflected.h"

namespace Verdania::Config {

// What the content server publishes for one channel. A pair is an app version and the resources for it; a
// server list begins with the address of the game server.
struct VersionInfoConfig {
  REFLECTED_RECORD
  std::string Channel;
  std::vector<std::string> ReviewVersions, PrereleaseVersions;
  std::string ResourceVersion;
  std::vector<std::string> ReviewServers, PrereleaseServers, ReleaseServers;
  std::string PackageUpdateUrl, ResourceUrl, WaylaidLogEnable;
};

}  // namespace Verdania::Config
