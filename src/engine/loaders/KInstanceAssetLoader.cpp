/*
 * Clones the root object of a loaded template and destroys the clone when the loader is disposed.
 * The preload methods only hold the file's loader and make no object.
 */
#include "engine/loaders/KInstanceAssetLoader.h"

#include "platform/assets/Template.h"

namespace KelEngine {

std::shared_ptr<KInstanceAssetLoader> KInstanceAssetLoader::Load(const std::string& url,
                                                                 const Callback& callback)
{
  // `true` forces a new loader, so that callers with the same path each get an object of their
  // own.
  return AutoNew(url, LoaderMode::Async, callback, &KInstanceAssetLoader::InstanceAsset, true);
}

std::shared_ptr<KAssetFileLoader> KInstanceAssetLoader::Preload(const std::string& path,
                                                                const Delegate<void(bool isOk)>& callback)
{
  const auto loader = KAssetFileLoader::Load(path);
  loader->AddCallback([callback](bool isOk) { callback(isOk); });
  return loader;
}

Routine KInstanceAssetLoader::CoPreload(std::string path, Delegate<void(bool isOk)> callback)
{
  const auto loader = KAssetFileLoader::Load(path);
  while (!loader->IsCompleted()) co_await Frame();
  callback(!loader->IsError());
}

void KInstanceAssetLoader::OnFileLoaded(bool isOk)
{
  const auto made = std::dynamic_pointer_cast<Template>(file_->Asset());
  // Nothing is cloned when the loader was released during the load.
  if (isOk && made && made->root && !IsReadyDisposed()) instance_ = made->root->Clone();
  OnFinish(static_cast<bool>(instance_));
}

void KInstanceAssetLoader::DoDispose()
{
  // The clone goes before the base class cleans up, as it may use assets of the template.
  if (instance_) instance_->Destroy();
  KTypedAssetLoader::DoDispose();
}

}  // namespace KelEngine
