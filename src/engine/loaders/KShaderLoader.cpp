/*
 * Loads a shader in a coroutine that opens the archive, takes its first asset and gives the
 * archive's loader back. The mode is ignored, so loading is spread over frames even when another
 * mode is passed.
 */
#include "engine/loaders/KShaderLoader.h"

#include "engine/loaders/KAssetBundleLoader.h"
#include "engine/loaders/KResourceModule.h"

namespace KelEngine {

std::shared_ptr<KShaderLoader> KShaderLoader::Load(const std::string& path,
                                                   const ShaderLoaderDelegate& callback)
{
  return AutoNew(path, LoaderMode::Async, callback, &KShaderLoader::ShaderAsset);
}

void KShaderLoader::Init(LoaderMode)
{
  // The coroutine gets a shared pointer, which keeps this loader alive until it has finished.
  const auto self = std::static_pointer_cast<KShaderLoader>(shared_from_this());
  KResourceModule::Instance()->StartRoutine(CoLoadShader(self));
}

Routine KShaderLoader::CoLoadShader(std::shared_ptr<KShaderLoader> loader)
{
  const auto bundle = KAssetBundleLoader::Load(loader->Url());
  while (!bundle->IsCompleted()) {
    loader->SetProgress(bundle->Progress());
    co_await Frame();
  }
  // An archive that didn't open counts as an empty one, so both cases end below as a failure.
  const auto assets = bundle->Bundle() ? bundle->Bundle()->LoadAll() : std::vector<AssetPtr>();
  // If the first asset isn't a shader, the cast gives null and the load fails too.
  if (!assets.empty()) loader->shader_ = std::dynamic_pointer_cast<Shader>(assets.front());
  // The shader is held by its own pointer now, so the archive's loader can go, as promptly as this
  // loader itself is released.
  bundle->Release(loader->IsBeenReleaseNow());
  loader->OnFinish(loader->shader_ != nullptr);
}

}  // namespace KelEngine
