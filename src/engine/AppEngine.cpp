/*
 * Brings the game up in a fixed order. `Awake` starts a routine that waits for the resources, then
 * for `OnBeforeInit`, for the modules and at last for `OnGameStart`. Without an entry its two
 * steps are left out, but the modules still start.
 */
#include "engine/AppEngine.h"

#include "engine/KResourceModule.h"
#include "engine/KTool.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/scene/Object.h"

namespace KelEngine {

REFLECT(AppEngine, Component)

Ref<AppEngine> AppEngine::EngineInstance;
bool AppEngine::IsDebugBuild = Application::isDebugBuild;
bool AppEngine::IsRootUser = false;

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
  // Set before the routine starts, so that code which runs during the start already finds the
  // host.
  EngineInstance = this;
  IsRootUser = KTool::HasWriteAccessToFolder(Application::packageFolder);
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
  // Comes after the last wait, so it stays false while any step is still running.
  IsInited = true;
}

}  // namespace KelEngine
