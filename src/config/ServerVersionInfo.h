#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "config/VersionInfoConfig.h"
#include "platform/base/Delegate.h"
#include "platform/base/Enum.h"

namespace Kel {

// BigVersion: a new app is needed. SmallVersion: there are resources to update.
ENUM(ResourceVersionState, BigVersion, SameVersion, SmallVersion, PlatformError, ChannelError)
ENUM(EnumAppSteate, ReviewState, PrereleaseState, ReleaseState)

// The record of this channel with what follows from it: which servers this build talks to, and whether the
// resources here are the right ones. Each version check makes a new one.
class ServerVersionInfo {
 public:
  using Record = Verdania::Config::VersionInfoConfig;

  // `resourceVersion` is that of the content here.
  ServerVersionInfo(std::optional<Record> record, std::string appVersion, std::string resourceVersion);

  static const ServerVersionInfo* Held() { return held.get(); }  // none before the first check
  static void Hold(std::shared_ptr<ServerVersionInfo> info) { held = std::move(info); }
  // Looks once more, after a login; the `GameManager` does it. Only the last of several callers is answered.
  static inline std::function<void(const Delegate<void(ResourceVersionState)>& callback)> CheckAgain;

  ResourceVersionState GetResourceState() const { return enumVersionState; }
  bool IsUpdate() const { return enumVersionState != ResourceVersionState::SameVersion; }
  EnumAppSteate AppState() const { return appState; }

  // Counts as up to date with the resources that are here.
  void StayHere();

  // Empty without a record.
  std::string GetServerUrl() const { return serverList.empty() ? "" : serverList[0]; }
  const std::vector<std::string>& ServerConfig() const { return serverList; }
  const std::string& GetResourceVersion() const { return versionInfo.ResourceVersion; }
  const std::string& ResourceUrl() const { return versionInfo.ResourceUrl; }
  const std::string& GetPackageUpdateUrl() const { return versionInfo.PackageUpdateUrl; }
  const std::string& WaylaidLogEnable() const { return versionInfo.WaylaidLogEnable; }

 private:
  void ChooseServers();
  ResourceVersionState Compare();

  Record versionInfo;
  std::vector<std::string> serverList;
  EnumAppSteate appState = EnumAppSteate::ReleaseState;
  std::string appVersion, resourceVersion;
  ResourceVersionState enumVersionState = ResourceVersionState::ChannelError;

  static inline std::shared_ptr<ServerVersionInfo> held;
};

}  // namespace Kel
