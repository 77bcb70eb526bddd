/*
 * Loads the game data first and then the managers, windows, NPCs and map side by side. The loaders
 * report each finished part to LoadEnd, which lowers a shared counter and moves the bar, while
 * DoFlow waits until the counter is down to zero. So each part that CollectLoadCount counts must
 * end once, or the start-up never goes on.
 */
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

Routine InitResourceFlow::DoFlow()
{
  co_await LoadConfig();
  StartLoad();
  while (loadPrefabCount >= 1) co_await Frame();
  gm->LoadFinishCallback();
  WayLaidTransmitter::PostStep(3, "activate");
}

Routine InitResourceFlow::LoadConfig()
{
  bool isConfig = false;
  // Only the callback means success. If the routine ends without calling it, the data counts as
  // damaged.
  const Routine load = StartCoroutine(ConfigManager::StartLoad([&isConfig] { isConfig = true; }));
  while (!isConfig && !load.done()) co_await Frame();
  if (isConfig) co_return;
  gm->OnDataDamaged();
  for (;;) co_await Frame();  // the game can't go on without its data
}

void InitResourceFlow::StartLoad()
{
  // Must come before the loaders, since one may finish at once and LoadEnd divides by the total.
  CollectLoadCount();
  LoadAdvance();
  LoadUI();
  LoadNPC();
  LoadMap();
}

void InitResourceFlow::CollectLoadCount()
{
  loadPrefabTotalCount = static_cast<int>(PrefabArray.size()) + NPCManager2::AdvanceResourceCount() +
                         UIManager::AdvanceResourceCount();
  // The same condition as in LoadMap, so that no map parts are counted when none are loaded.
  if (MapCtrller::I) loadPrefabTotalCount += MapCtrller::I->AdvanceResourceCount();
  loadPrefabCount = loadPrefabTotalCount;
}

void InitResourceFlow::LoadAdvance()
{
  // The loaders are held for as long as this step exists.
  for (const std::string& name : PrefabArray) managers_.push_back(AdvaceLoader(name));
}

std::shared_ptr<KelEngine::KStaticAssetLoader> InitResourceFlow::AdvaceLoader(const std::string& name)
{
  return KelEngine::KStaticAssetLoader::Load(
      Format("Managers/{0}.prefab{1}", {name, AppConst::ExtName}),
      [this](bool isOk, const AssetPtr& resultObj) { LoadAssetFileCallback(isOk, resultObj); },
      KelEngine::LoaderMode::Async);
}

void InitResourceFlow::LoadAssetFileCallback(bool isOk, const AssetPtr& resultObj)
{
  // Counts a failed load too, otherwise DoFlow would wait for it forever.
  LoadEnd();
  gm->LoadAssetFileCallback(isOk, resultObj);
}

void InitResourceFlow::LoadUI()
{
  UIManager::Instance()->StartAdvanceLoaderUI({}, [this](float) { LoadEnd(); });
}

void InitResourceFlow::LoadNPC()
{
  StartCoroutine(NPCManager2::LoadAllNPCPrefabAsync([this](float) { LoadEnd(); }));
}

void InitResourceFlow::LoadMap()
{
  if (MapCtrller::I) MapCtrller::I->GenerateMap([this] { LoadEnd(); });
}

void InitResourceFlow::LoadEnd()
{
  loadPrefabCount--;
  // With 20 of 25 parts left, this gives 0.2.
  SetProgress(1 - static_cast<float>(loadPrefabCount) / static_cast<float>(loadPrefabTotalCount));
}

void InitResourceFlow::SetProgress(float progress)
{
  gm->SetProgress(NotiConst::LOAD_RESOURCE_ID, progress);
}

}  // namespace Kel
