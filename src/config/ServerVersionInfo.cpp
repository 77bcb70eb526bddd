/*
 * Works out from the version record which servers this build uses and whether its resources must
 * change. The constructor runs the steps in order: ChooseServers picks the list and may replace
 * the wanted resource version, and only then Compare weighs that version against the one on the
 * device. Without a record or servers the state stays ChannelError, which IsUpdate also counts as
 * an update.
 */
#include "config/ServerVersionInfo.h"

#include "config/AppConst.h"
#include "config/UpdateStateManager.h"
#include "core/basics/Version.h"
#include "platform/base/Reflection.h"

REFLECT_RECORD(Verdania::Config::VersionInfoConfig, Channel, ReviewVersions, PrereleaseVersions,
               ResourceVersion, ReviewServers, PrereleaseServers, ReleaseServers, PackageUpdateUrl,
               ResourceUrl, WaylaidLogEnable)

namespace Kel {

ServerVersionInfo::ServerVersionInfo(std::optional<Record> record, std::string appVersion,
                                     std::string resourceVersion)
    : appVersion(appVersion), resourceVersion(resourceVersion)
{
  if (!record) return;
  versionInfo = *record;
  ChooseServers();
  // Without a server list there is no server to play on.
  if (!serverList_.empty()) enumVersionState = Compare();
}

void ServerVersionInfo::ChooseServers()
{
  // Such a list is a pair: the app version it is meant for, then the resource version that goes
  // with it. A list of another length matches no build.
  const auto isFor = [this](const std::vector<std::string>& versions) {
    return versions.size() == 2 && versions[0] == appVersion;
  };
  if (isFor(versionInfo.ReviewVersions)) {
    appState = EnumAppSteate::ReviewState;
    serverList_ = versionInfo.ReviewServers;
    // Written over the general version, so that Compare and GetResourceVersion work with the one
    // for this build.
    versionInfo.ResourceVersion = versionInfo.ReviewVersions[1];
  } else if (isFor(versionInfo.PrereleaseVersions)) {
    appState = EnumAppSteate::PrereleaseState;
    serverList_ = versionInfo.PrereleaseServers;
    versionInfo.ResourceVersion = versionInfo.PrereleaseVersions[1];
  } else {
    serverList_ = versionInfo.ReleaseServers;
  }
}

ResourceVersionState ServerVersionInfo::Compare()
{
  const Version here(resourceVersion), there(versionInfo.ResourceVersion);
  if (there.big() > here.big()) return ResourceVersionState::BigVersion;
  // Also update to an older version: so a bad update can be taken back.
  if (there.big() == here.big() && there.revised != here.revised) return ResourceVersionState::SmallVersion;
  // Only equal versions, or a higher `big` on this device, get this far. A forced update then
  // reports SmallVersion all the same, and for the higher `big` the target becomes `ApkVersion`
  // instead of the record's older one.
  if (!UpdateStateManager::CheckForceUpdate()) return ResourceVersionState::SameVersion;
  if (there.big() < here.big()) versionInfo.ResourceVersion = AppConst::ApkVersion;
  return ResourceVersionState::SmallVersion;
}

void ServerVersionInfo::StayHere()
{
  // The target changes along with the state, so GetResourceVersion names what is really on the
  // device.
  versionInfo.ResourceVersion = resourceVersion;
  enumVersionState = ResourceVersionState::SameVersion;
}

}  // namespace Kel
