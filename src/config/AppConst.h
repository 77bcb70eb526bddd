#pragma once

#include <string>
#include <vector>

#include "platform/device/Application.h"

namespace Kel {

// Settings that are fixed for a build, and the addresses of its servers. The addresses come from the version
// record of the content server. Until that record is loaded, the settings tell them.
struct AppConst {
  static constexpr bool PhonomaniaMode = false;
  static constexpr bool IsReaderPackager = true;
  static constexpr bool UpdateMode = true;  // look for newer content at the start
  static constexpr bool IsSmallPackage = true;
  static inline const std::string& ApkVersion = Application::version;
  static bool SDKConfigDebugMode();
  static constexpr int ReconnectionCount = 3;
  static inline std::string UserId, SocketAddress;
  static inline int SocketPort = 0;
  static constexpr bool LuaBundleMode = true;
  static constexpr bool LuaByteMode = false;
  static constexpr const char* BundleLua = "BundleLua";
  static constexpr const char* LuaTempDir = "Lua/";
  static constexpr const char* LuaBundleName = "lua";
  static constexpr const char* LuaDir = "LuaSourceCode";
  static constexpr int SIMDownloadLimit = 1;
  static constexpr bool ExampleMode = false;
  static constexpr int TimerInterval = 1;
  static constexpr int GameFrameRate = 30;
  static constexpr const char* Bundles = "Bundles";
  static constexpr const char* AssetBundlePath = "Assets/BundleResources";
  static constexpr const char* SettingInfoPath = "Assets/BundleSettingInfo";
  static constexpr const char* AppName = "LuaFramework";
  static constexpr const char* AppPrefix = "LuaFramework_";
  static constexpr const char* ExtName = ".unity3d";
  static constexpr const char* ExtInfoName = ".txt";
  static constexpr const char* VersionFile = "version.txt";
  static constexpr const char* VersionInfo = "versionInfoConfig.json";
  static constexpr const char* FlowerResName = "40010000";
  static constexpr const char* WaterFlowerResName = "40020000";
  static constexpr const char* TreeResName = "26010000";
  static constexpr const char* PlatformFile = "Android";
  static constexpr const char* ResourcePath = "luaframework";

  static std::string WebUrl();  // of the content server
  static std::string Channel();
  static std::string WebUrlVersion();
  static std::string FrameworkRoot();
  static std::string AssetDir();
  static std::string AppVersion();

  static std::string requestURL();  // of the game server; "{0}" in it is the place of a request
  static std::vector<std::string> ServerConfig();
  static std::string cp_id();
  static std::string cp_key();
  static int cp_game_id();
  static std::string gameId();
  static bool WaylaidLogEnable();
};

}  // namespace Kel
