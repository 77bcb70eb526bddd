/*
 * Looks up engine settings by section and key in one ini object that is filled twice, first from
 * the built-in text and then from the program's own. Preload keeps the shared object between
 * calls.
 */
#include "config/EngineConfigs.h"

#include <optional>
#include <stdexcept>

#include "platform/base/Format.h"
#include "platform/device/Application.h"

namespace KelEngine {

const char* const EngineConfigs::DefaultEngineConfigs = R"(
[KelEngine]
ProductRelPath = Product
AssetBundleBuildRelPath = Product/Bundles
StreamingBundlesFolderName = Bundles
AssetBundleExt = .ab
IsLoadAssetBundle = 1

[KelEngine.Setting]
SettingSourcePath = Product/SettingSource
SettingCompiledPath = Assets/BundleSettingInfo
SettingResourcesPath = Setting
SettingCodeIgnorePattern = (I18N/.*)|(StringsTable.*)

[KelEngine.UI]
UIModuleBridge = KelEngine.UI.UGUIBridge
)";

// The defaults must go in first: what `text` sets replaces them, and what it leaves out keeps its
// built-in value.
EngineConfigs::EngineConfigs(const std::string& text) : ini_(DefaultEngineConfigs)
{
  ini_.Read(text);
}

std::string EngineConfigs::GetConfig(const std::string& section, const std::string& key,
                                     bool throwError) const
{
  // A key that is present but empty returns here too, so without `throwError` the caller can't
  // tell it from a missing one.
  if (const std::string* value = ini_.Find(section, key)) return *value;
  if (!throwError) return "";
  if (!ini_.sections.contains(section)) {
    throw std::runtime_error("Not found section from ini config: " + section);
  }
  throw std::runtime_error(Format("Not found section:`{0}`, key:`{1}` config", {section, key}));
}

const EngineConfigs& EngineConfigs::Preload(bool forceReload)
{
  static std::optional<EngineConfigs> configs;
  // The text is fetched before the old object is destroyed, so if fetching throws, the earlier
  // settings stay.
  if (!configs || forceReload) configs.emplace(Application::Resource("AppConfigs"));
  return *configs;
}

}  // namespace KelEngine
