/*
 * Connects the game to the engine: Awake publishes the instance and hands the engine the modules.
 */
#include "boot/KelGame.h"

#include "engine/scripts/LuaModule.h"
#include "engine/windows/UIModule.h"
#include "platform/base/Reflection.h"

REFLECT(KelFramework::KelGame, Component)

namespace KelFramework {

Ref<KelGame> KelGame::Instance;

void KelGame::Awake()
{
  Instance = this;
  // Must be set before CreateModules, which puts it into the list.
  LuaModule = KelFramework::LuaModule::Instance();
  KelEngine::AppEngine::New(object(), this, CreateModules());
}

std::vector<KelEngine::IModuleInitable*> KelGame::CreateModules()
{
  return {KelEngine::UI::UIModule::Instance(), LuaModule};
}

}  // namespace KelFramework
