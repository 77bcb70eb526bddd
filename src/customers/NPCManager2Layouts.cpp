// Loads the templates of people, when they first come or before that.

#include "config/ConfigManager.h"
#include "config/data/npcs.h"
#include "customers/NPCManager2.h"
#include "engine/loaders/KInstanceAssetLoader.h"
#include "engine/loaders/KResourceModule.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "items/goods/ID.h"
#include "platform/assets/Template.h"

namespace {

std::string PathOf(const std::string& resourceId)
{
  return "Thing/" + resourceId + ".prefab.unity3d";
}

}  // namespace

Ref<Object> NPCManager2::GetNPCPrefab(int npcDefId)
{
  return GetNPCPrefab(ID::NPCResourceId(npcDefId));
}

Ref<Object> NPCManager2::GetNPCPrefab(const std::string& resourceId)
{
  // The reference points into the map, so the assignment below fills the cache directly. A new id
  // gets an empty entry here. If no template is found, the entry stays empty and the next call
  // looks for the file again.
  Ref<Object>& prefab = dicPrefab_[resourceId];
  const std::string path = PathOf(resourceId);
  if (!prefab && KelEngine::KResourceModule::Exists(path)) {
    const auto loader = KelEngine::KStaticAssetLoader::Load(path, {}, KelEngine::LoaderMode::Sync);
    if (const auto layout = std::dynamic_pointer_cast<Template>(loader->TheAsset())) prefab = layout->root;
  }
  return prefab;
}

int NPCManager2::AdvanceResourceCount()
{
  return static_cast<int>(ConfigManager::FindAll<Vd_game_npcConfig>().size());
}

void NPCManager2::LoadAllNPCPrefab(const Delegate<void(float)>& progress)
{
  const std::vector<const Vd_game_npcConfig*> rows = ConfigManager::FindAll<Vd_game_npcConfig>();
  for (size_t i = 0; i < rows.size(); i++) {
    // Reported before the row is loaded: 4 rows give 0, 0.25, 0.5 and 0.75, then 1 after the loop.
    // An empty table skips the division and gives just the 1.
    progress(static_cast<float>(i) / static_cast<float>(rows.size()));
    GetNPCPrefab(rows[i]->npcId);
  }
  progress(1);
}

Routine NPCManager2::LoadAllNPCPrefabAsync(Delegate<void(float)> progress)
{
  const std::vector<const Vd_game_npcConfig*> rows = ConfigManager::FindAll<Vd_game_npcConfig>();
  for (size_t i = 0; i < rows.size(); i++) {
    progress(static_cast<float>(i) / static_cast<float>(rows.size()));
    const std::string path = PathOf(ID::NPCResourceId(rows[i]->npcId));
    // This routine is static and leaves `dicPrefab_` alone, so `GetNPCPrefab` still fetches the
    // template itself when somebody asks for it.
    if (KelEngine::KResourceModule::Exists(path)) co_await KelEngine::KInstanceAssetLoader::CoPreload(path);
  }
}
