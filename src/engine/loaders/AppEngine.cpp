/*
 * Starts the game as a chain of routines in which each link is awaited before the next is made.
 * `Awake` sets off `DoInit`, which runs the resource module, the entry's preparation, the game's
 * modules and the entry's start, and only then sets `IsInited`.
 */
#include "engine/loaders/AppEngine.h"

#include "engine/loaders/KResourceModule.h"
#include "engine/tools/KTool.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/scene/Object.h"

namespace KelEngine {

REFLECT(AppEngine, Component)

Ref<AppEngine> AppEngine::EngineInstance;
bool AppEngine::IsDebugBuild = Application::isDebugBuild;
bool AppEngine::IsRootUser = false;

Ref<AppEngine> AppEngine::New(const Ref<Object>& gameObject, IAppEntry* entry,
                              std::vector<IModuleInitable*> modules)
{
  const auto engine = gameObject->Add<AppEngine>();
  // The start has begun already, but it reads these values only after its first wait.
  engine->AppEntry = entry;
  engine->GameModules = std::move(modules);
  return engine;
}

void AppEngine::Awake()
{
  EngineInstance = this;
  IsRootUser = KTool::HasWriteAccessToFolder(Application::packageFolder);
  StartRoutine(DoInit());
}

Routine AppEngine::DoInit()
{
  const Routine resources = DoInitModules({KResourceModule::Instance()});
  co_await resources;
  // The entry is optional; without one the modules are started all the same.
  if (AppEntry) {
    const Routine before = AppEntry->OnBeforeInit();
    co_await before;
  }
  const Routine modules = DoInitModules(GameModules);
  co_await modules;
  if (AppEntry) {
    const Routine start = AppEntry->OnGameStart();
    co_await start;
  }
  IsInited = true;
}

Routine AppEngine::DoInitModules(std::vector<IModuleInitable*> modules)
{
  // A module's `Init` is called when the one before has finished, so the order of the list decides
  // what a module can build on.
  for (IModuleInitable* module : modules) {
    const Routine start = module->Init();
    co_await start;
  }
}

}  // namespace KelEngine
