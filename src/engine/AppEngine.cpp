#include "engine/AppEngine.h"

#include <optional>
#include <stdexcept>

#include "engine/KResourceModule.h"
#include "platform/base/Ini.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/scene/Object.h"

namespace KelEngine {

REFLECT(AppEngine, Component)

Ref<AppEngine> AppEngine::EngineInstance;

namespace {

constexpr const char* defaultConfigs = R"([KelEngine]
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

std::optional<Ini> configs;

}  // namespace

std::string AppEngine::GetConfig(const std::string& section, const std::string& key, bool throwError)
{
  if (!configs) ReloadConfigs();
  if (const std::string* value = configs->Find(section, key)) return *value;
  if (!throwError) return "";
  if (!configs->sections.contains(section))
    throw std::runtime_error("Not found section from ini config: " + section);
  throw std::runtime_error("Not found section:`" + section + "`, key:`" + key + "` config");
}

void AppEngine::ReloadConfigs()
{
  configs.emplace(defaultConfigs);
  configs->Read(Application::Resource("AppConfigs"));
}

Ref<AppEngine> AppEngine::New(const Ref<Object>& gameObject, IAppEntry* entry, std::vector<Module> modules)
{
  const auto engine = gameObject->Add<AppEngine>();
  // The start is under way, but it reads these only after its first wait.
  engine->AppEntry = entry;
  engine->GameModules = std::move(modules);
  return engine;
}

void AppEngine::Awake()
{
  EngineInstance = this;
  StartRoutine(DoInit());
}

Routine AppEngine::DoInit()
{
  const Routine resources = KResourceModule::Instance()->Init();
  co_await resources;
  if (AppEntry) {
    const Routine before = AppEntry->OnBeforeInit();
    co_await before;
  }
  for (size_t i = 0; i < GameModules.size(); i++) {
    const Routine module = GameModules[i]();
    co_await module;
  }
  if (AppEntry) {
    const Routine start = AppEntry->OnGameStart();
    co_await start;
  }
  IsInited = true;
}

}  // namespace KelEngine
