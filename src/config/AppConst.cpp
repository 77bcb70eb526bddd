/*
 * Answers questions about servers and paths from several sources. The values for the game server
 * come from the held ServerVersionInfo, or from VadiriZuz while there is none. ServerConfig puts
 * them into a list, and the getters below it pick their entry by position through FromServerList.
 * The address of the content server comes from EngineConfigs instead and doesn't depend on that
 * record.
 */
#include "config/AppConst.h"

#include "config/EngineConfigs.h"
#include "config/ServerVersionInfo.h"
#include "config/VadiriZuz.h"
#include "core/basics/Util.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"

namespace Kel {

namespace {

// An entry of the server list, or the setting of that name.
std::string FromServerList(size_t place, const std::string& setting)
{
  // The list is fetched anew at each call, so values change as soon as a record is held. A list
  // that is too short or has an empty entry falls back to the setting.
  const auto list = AppConst::ServerConfig();
  return place < list.size() && !list[place].empty() ? list[place] : VadiriZuz::ConnectionString(setting);
}

}  // namespace

bool AppConst::SDKConfigDebugMode()
{
  return VadiriZuz::ParameterizeBool("SDKConfigDebugMode");
}

std::string AppConst::WebUrl()
{
  return KelEngine::EngineConfigs::Preload().GetConfig("Update", "CDN_HOST", true);
}

std::string AppConst::Channel()
{
  return KelEngine::EngineConfigs::Preload().GetConfig("Update", "Channel", true);
}

std::string AppConst::WebUrlVersion()
{
  return WebUrl() + "/" + PlatformFile + "/";
}

std::string AppConst::FrameworkRoot()
{
  return Util::StreamingAssetsPath() + "/" + AppName;
}

std::string AppConst::AssetDir()
{
  return std::string("StreamingAssets/") + PlatformFile;
}

std::string AppConst::AppVersion()
{
  return Application::version;
}

std::string AppConst::requestURL()
{
  const auto* held = ServerVersionInfo::Held();
  return held ? held->GetServerUrl() : VadiriZuz::ConnectionString("WEB_HOST");
}

std::vector<std::string> AppConst::ServerConfig()
{
  if (const auto* held = ServerVersionInfo::Held()) return held->ServerConfig();
  std::vector<std::string> list;
  // The order is a contract with the getters below: cp_id is entry 1, cp_key 2, cp_game_id 3 and
  // gameId 4.
  for (const char* key : {"WEB_HOST", "cp_id", "cp_key", "cp_game_id", "gameId"}) {
    list.push_back(VadiriZuz::ConnectionString(key));
  }
  return list;
}

std::string AppConst::cp_id()
{
  return FromServerList(1, "cp_id");
}

std::string AppConst::cp_key()
{
  return FromServerList(2, "cp_key");
}

int AppConst::cp_game_id()
{
  const auto listed = Text::ToNumber<int>(FromServerList(3, "cp_game_id"));
  // An entry that isn't a number falls back to the setting, and if that isn't one either, the
  // result is 0.
  return listed ? *listed : Text::ToNumber<int>(VadiriZuz::ConnectionString("cp_game_id")).value_or(0);
}

std::string AppConst::gameId()
{
  return FromServerList(4, "gameId");
}

bool AppConst::WaylaidLogEnable()
{
  const auto* held = ServerVersionInfo::Held();
  // The log is on while no record is held. With a record only the word itself counts: " True "
  // switches it on, "1" doesn't.
  return !held || Text::EqualsIgnoringCase(Text::Trim(held->WaylaidLogEnable()), "true");
}

}  // namespace Kel
