#include "config/UpdateStateManager.h"

#include "config/AppConst.h"
#include "config/ServerVersionInfo.h"
#include "config/VadiriZuz.h"
#include "core/basics/DataCopy.h"
#include "core/basics/Util.h"
#include "platform/base/Format.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/device/Files.h"

REFLECT_RECORD(Kel::LocalVersionInfo, initResourceVersion, initSmallPackage, curResourceVersion,
               curUpdateState)

namespace Kel {

std::string UpdateStateManager::Path()
{
  return Util::DataPath() + "/" + AppConst::VersionInfo;
}

LocalVersionInfo& UpdateStateManager::Record()
{
  static LocalVersionInfo record;
  const std::string path = Path();
  if (readFrom_ == path) return record;
  readFrom_ = path;
  record = {};
  const auto text = Files::Read(path);
  if (!text) return record;
  try {
    if (const auto read = DataCopy::CopyDataStructure<LocalVersionInfo>(*text)) record = *read;
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Warning, path + " can't be read, the content is checked anew: " + error.what());
  }
  return record;
}

void UpdateStateManager::Save()
{
  const Json json = RecordJson::Write(TypeOf<LocalVersionInfo>(), &Record());
  if (!Files::Write(Path(), json.ToText())) Log::Write(Log::Level::Error, "can't write " + Path());
}

void UpdateStateManager::Forget()
{
  Files::Delete(Path());
  readFrom_.clear();
}

void UpdateStateManager::SetUpdateState(EnumUpdateState state)
{
  Record().curUpdateState = static_cast<int>(state);
  Save();
}

void UpdateStateManager::SetResourceVersion(const std::string& version)
{
  Record().curResourceVersion = version;
  Save();
}

bool UpdateStateManager::CheckForceUpdate()
{
  return UpdateState() != EnumUpdateState::UpdateEnd;
}

void UpdateStateManager::InitVersionState()
{
  Record() = {AppConst::ApkVersion, AppConst::IsSmallPackage, AppConst::ApkVersion,
              static_cast<int>(EnumUpdateState::FirstInstallation)};
  Save();
}

std::string UpdateStateManager::ShowResourceVersion()
{
  const auto* held = ServerVersionInfo::Held();
  if (held && !held->GetResourceVersion().empty()) return formatVersionInfo(held->GetResourceVersion());
  const std::string& initial = Record().initResourceVersion;
  return formatVersionInfo(initial.empty() ? AppConst::ApkVersion : initial);
}

std::string UpdateStateManager::formatVersionInfo(const std::string& version)
{
  return Format("v{0} b{1}", {version, VadiriZuz::ParameterizeString("bundleVersionCode")});
}

}  // namespace Kel
