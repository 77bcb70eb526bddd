#include "boot/InitResourceFlow.h"

#include "config/AppConst.h"
#include "config/ConfigManager.h"
#include "core/basics/NotiConst.h"
#include "customers/NPCManager2.h"
#include "engine/windows/UIManager.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Format.h"
#include "sdk/WayLaidTransmitter.h"

namespace Kel {

namespace {

// The other managers are part of the scene.
const std::vector<std::string> PrefabArray = {"XLuaHotfixManager", "TPSpritesManager", "BeginnerGuidance",
                                              "SFX"};

}  // namespace

Routine InitResourceFlow::DoFlow()
{
  co_await LoadConfig();
  StartLoad();
  while (loadPrefabCount >= 1) co_await Frame();
  gm->LoadFinishCallback();
  WayLaidTransmitter::Post(3, "activate");
}

Routine InitResourceFlow::LoadConfig()
{
  bool isConfig = false;
  const Routine load = StartCoroutine(ConfigManager::StartLoad([&isConfig] { isConfig = true; }));
  while (!isConfig && !load.done()) co_await Frame();
  if (isConfig) co_return;
  gm->OnDataDamaged();
  for (;;) co_await Frame();  // the game can't go on without its data
}

void InitResourceFlow::StartLoad()
{
  CollectLoadCount();
  LoadAdvance();
  const Delegate<void(float)> loadEnd = [this](float) { LoadEnd(); };
  UIManager::Instance()->StartAdvanceLoaderUI({}, loadEnd);
  StartCoroutine(NPCManager2::LoadAllNPCPrefabAsync(loadEnd));
  if (MapCtrller::I) MapCtrller::I->GenerateMap([this] { LoadEnd(); });
}

void InitResourceFlow::CollectLoadCount()
{
  loadPrefabTotalCount = static_cast<int>(PrefabArray.size()) + NPCManager2::AdvanceResourceCount() +
                         UIManager::AdvanceResourceCount();
  if (MapCtrller::I) loadPrefabTotalCount += MapCtrller::I->AdvanceResourceCount();
  loadPrefabCount = loadPrefabTotalCount;
}

void InitResourceFlow::LoadAdvance()
{
  for (const std::string& name : PrefabArray) managers_.push_back(AdvaceLoader(name));
}

std::shared_ptr<KelEngine::KStaticAssetLoader> InitResourceFlow::AdvaceLoader(const std::string& name)
{
  return KelEngine::KStaticAssetLoader::Load(
      Format("Managers/{0}.prefab{1}", {name, AppConst::ExtName}),
      [this](bool isOk, const AssetPtr& asset) {
        LoadEnd();
        gm->LoadAssetFileCallback(isOk, asset);
      },
      KelEngine::LoaderMode::Async);
}

void InitResourceFlow::LoadEnd()
{
  loadPrefabCount--;
  gm->SetProgress(NotiConst::LOAD_RESOURCE_ID,
                  1 - static_cast<float>(loadPrefabCount) / static_cast<float>(loadPrefabTotalCount));
}

}  // namespace Kel
