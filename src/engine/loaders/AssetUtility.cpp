/*
 * Puts a check for existence before four kinds of loaders, so that a missing asset is answered
 * here and no loader is made for it. The wrappers differ just in the loader's type and go through
 * one template, which returns the loader or null.
 */
#include "engine/loaders/AssetUtility.h"

#include "engine/loaders/KAssetBundleLoader.h"
#include "engine/loaders/KResourceModule.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/loaders/KTextureLoader.h"

namespace {

// The mode is a pack because the texture loader is called without one: an empty pack leaves
// `Load(url, callback)`.
template <class Loader, class Callback, class... Mode>
std::shared_ptr<Loader> LoadWhatIsThere(const std::string& url, const Callback& callback, Mode... mode)
{
  if (KelEngine::KResourceModule::Exists(url)) return Loader::Load(url, callback, mode...);
  // This runs before the wrapper returns, so a callback must not count on the caller having stored
  // the result yet.
  callback(false, nullptr);
  return nullptr;
}

}  // namespace

std::shared_ptr<KelEngine::KStaticAssetLoader> AssetUtility::KStaticAssetLoaderWrapper(
    const std::string& url, const Delegate<void(bool, const AssetPtr&)>& callback,
    KelEngine::LoaderMode loaderMode)
{
  return LoadWhatIsThere<KelEngine::KStaticAssetLoader>(url, callback, loaderMode);
}

std::shared_ptr<KelEngine::KAssetBundleLoader> AssetUtility::KAssetBundleLoaderWrapper(
    const std::string& url, const Delegate<void(bool, const std::shared_ptr<Archive>&)>& callback,
    KelEngine::LoaderMode loaderMode)
{
  return LoadWhatIsThere<KelEngine::KAssetBundleLoader>(url, callback, loaderMode);
}

std::shared_ptr<KelEngine::KAssetBundleFileLoader> AssetUtility::KAssetBundleFileLoaderWrapper(
    const std::string& url, const Delegate<void(bool, const std::shared_ptr<Archive>&)>& callback,
    KelEngine::LoaderMode loaderMode)
{
  return LoadWhatIsThere<KelEngine::KAssetBundleFileLoader>(url, callback, loaderMode);
}

std::shared_ptr<KelEngine::KTextureLoader> AssetUtility::KTextureLoaderWrapper(
    const std::string& path, const Delegate<void(bool, const TexturePtr&)>& callback)
{
  return LoadWhatIsThere<KelEngine::KTextureLoader>(path, callback);
}

void AssetUtility::ReleaseAimlessly()
{
  KelEngine::KAbstractResourceLoader::DoGarbageCollect();
}
