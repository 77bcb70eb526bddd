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

// BigVersion: the player needs a new app. SmallVersion: newer resources can be downloaded.
ENUM(ResourceVersionState, BigVersion, SameVersion, SmallVersion, PlatformError, ChannelError)
ENUM(EnumAppSteate, ReviewState, PrereleaseState, ReleaseState)

// What the version record says for this channel: which servers this build uses, and whether the resources
// here are current. Each version check makes a new object.
class ServerVersionInfo {
 public:
  using Record = Verdania::Config::VersionInfoConfig;

  // `resourceVersion` is the version of the resources on this device.
  ServerVersionInfo(std::optional<Record> record, std::string appVersion, std::string resourceVersion);

  static const ServerVersionInfo* Held() { return held_.get(); }  // none before the first check
  static void Hold(std::shared_ptr<ServerVersionInfo> info) { held_ = std::move(info); }
  // Checks the version once more, after a login. `GameManager` does the work. With several callers only the
  // last one gets the answer.
  static inline std::function<void(const Delegate<void(ResourceVersionState)>& callback)> CheckAgain;

  ResourceVersionState GetResourceState() const { return enumVersionState; }
  bool IsUpdate() const { return enumVersionState != ResourceVersionState::SameVersion; }
  EnumAppSteate AppState() const { return appState; }

  // Treats the resources on this device as current.
  void StayHere();

  // Empty without a record.
  std::string GetServerUrl() const { return serverList_.empty() ? "" : serverList_[0]; }
  const std::vector<std::string>& ServerConfig() const { return serverList_; }
  const std::string& GetResourceVersion() const { return versionInfo.ResourceVersion; }
  const std::string& ResourceUrl() const { return versionInfo.ResourceUrl; }
  const std::string& GetPackageUpdateUrl() const { return versionInfo.PackageUpdateUrl; }
  const std::string& WaylaidLogEnable() const { return versionInfo.WaylaidLogEnable; }

 private:
  void ChooseServers();
  ResourceVersionState Compare();

  Record versionInfo;
  std::vector<std::string> serverList_;
  EnumAppSteate appState = EnumAppSteate::ReleaseState;
  std::string appVersion, resourceVersion;
  ResourceVersionState enumVersionState = ResourceVersionState::ChannelError;

  static inline std::shared_ptr<ServerVersionInfo> held_;
};

}  // namespace Kel
