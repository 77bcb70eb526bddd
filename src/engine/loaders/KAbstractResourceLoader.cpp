/*
 * Shares loaders by type and path, counts their users and frees those that have none left.
 * `AutoNew` finds or enters a loader in the pool and holds it. When `Release` brings the count to
 * zero, the loader goes on the unused list but stays in the pool, so it can still be found.
 * `DoGarbageCollect` then calls `Dispose`, which frees the asset, or leaves that to `OnFinish`
 * when the load is still running.
 */
#include "engine/loaders/KAbstractResourceLoader.h"

#include <algorithm>
#include <map>

#include "core/basics/Debug.h"
#include "engine/loaders/KAssetBundleFileLoader.h"
#include "engine/loaders/KResourceModule.h"
#include "platform/base/Clock.h"
#include "platform/device/Application.h"
#include "platform/scene/Guard.h"

namespace KelEngine {

namespace {

using LoaderPtr = std::shared_ptr<KAbstractResourceLoader>;

std::map<std::type_index, std::map<std::string, LoaderPtr>>& Pool()
{
  static std::map<std::type_index, std::map<std::string, LoaderPtr>> pool;
  return pool;
}

// Loaders that nobody uses any more.
std::vector<LoaderPtr>& UnUsesLoaders()
{
  static std::vector<LoaderPtr> unused;
  return unused;
}

// Negative means that nothing was collected yet, so the first check collects without waiting.
double lastCollection = -1;

}  // namespace

LoaderPtr KAbstractResourceLoader::Find(std::type_index type, const std::string& url)
{
  const auto& loaders = Pool()[type];
  const auto found = loaders.find(url);
  return found == loaders.end() ? nullptr : found->second;
}

void KAbstractResourceLoader::Enter(const LoaderPtr& loader, std::type_index type, const std::string& url,
                                    bool isForcedNew)
{
  KResourceModule::Instance();  // it collects unused loaders
  loader->url_ = url;
  loader->type_ = type;
  loader->isForcedNew_ = isForcedNew;
  // A forced new loader stays out of the pool, so `Find` can't give it to a second caller.
  if (!isForcedNew) Pool()[type][url] = loader;
}

int KAbstractResourceLoader::CountOf(std::type_index type)
{
  return static_cast<int>(Pool()[type].size());
}

void KAbstractResourceLoader::Hold()
{
  refCount_++;
  // Without this the next collection would dispose a loader that is in use again.
  if (std::exchange(isReadyDisposed_, false)) std::erase(UnUsesLoaders(), shared_from_this());
}

void KAbstractResourceLoader::AddCallback(LoaderDelgate callback)
{
  if (isCompleted_) {
    callback(hasResult_);
  } else {
    callbacks_.push_back(std::move(callback));
  }
}

void KAbstractResourceLoader::OnFinish(bool hasResult)
{
  // A callback may drop the last other pointer to this loader.
  const auto self = shared_from_this();
  if (isCompleted_) return;
  hasResult_ = hasResult;
  isCompleted_ = true;
  // A load that ends while nobody uses the loader counts as an error, even with a result.
  isError_ = !hasResult || isReadyDisposed_;
  if (isDisposed_) DoDispose();  // nobody needed it any more while it was loading, so free it now
  // Callbacks often hold a pointer to a loader that holds this one; taking the list out breaks
  // that circle.
  for (const LoaderDelgate& callback : std::exchange(callbacks_, {})) {
    Guard(url_, [&] { callback(IsSuccess()); });
  }
}

void KAbstractResourceLoader::Release(bool now)
{
  const auto self = shared_from_this();
  if (refCount_ == 0) return Debug::LogError(url_ + " is released more often than it was taken");
  isReleasedNow_ |= now;
  if (--refCount_ == 0) {
    isReadyDisposed_ = true;
    UnUsesLoaders().push_back(self);
  }
  if (now) DoGarbageCollect();
}

void KAbstractResourceLoader::CheckGcCollect()
{
  const float interval = Application::isDebugBuild ? 5 : 10;
  // In a debug build, after a collection at 12, a check at 16 returns and one at 17 collects.
  if (lastCollection >= 0 && Clock::time - lastCollection < interval) return;
  DoGarbageCollect();
  lastCollection = Clock::time;
}

void KAbstractResourceLoader::DoGarbageCollect()
{
  // Disposing a loader may release others. They are collected in the next turn of the loop, or by a call
  // inside `Dispose`.
  for (auto loaders = std::exchange(UnUsesLoaders(), {}); !loaders.empty(); loaders.pop_back()) {
    const LoaderPtr loader = loaders.back();
    Guard(nullptr, [&] { loader->Dispose(); });
  }
}

void KAbstractResourceLoader::Dispose()
{
  if (!isForcedNew_) Pool()[type_].erase(url_);
  isDisposed_ = true;
  if (isCompleted_) DoDispose();
}

void KAbstractResourceLoader::ForceDisposeAll()
{
  UnUsesLoaders().clear();
  // The pool is emptied first, because `Dispose` erases from it and would otherwise change the map
  // during the walk.
  for (const auto& [type, loaders] : std::exchange(Pool(), {})) {
    for (const auto& [url, loader] : loaders) {
      loader->Dispose();
      // When the scene is gone, the load never ends. Remove the callbacks, as they would keep the loader
      // alive.
      loader->callbacks_.clear();
    }
  }
  Pool().clear();
  // Disposing may have released further loaders, which put them on the list again.
  UnUsesLoaders().clear();
  lastCollection = -1;
  KAssetBundleFileLoader::ClearData();
}

}  // namespace KelEngine
