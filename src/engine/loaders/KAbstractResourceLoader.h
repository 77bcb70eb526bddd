#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "platform/base/Delegate.h"

namespace KelEngine {

// With `Sync` the load has ended when `Load` returns.
enum class LoaderMode { Async, Sync };

// Base of all loaders. A loader loads one asset, named by its path. Callers with the same path share one
// loader and its result, and each gives it back with `Release`. A loader that nobody uses waits for the next
// collection: until then it can be used again, after that its asset is freed.
class KAbstractResourceLoader : public std::enable_shared_from_this<KAbstractResourceLoader> {
 public:
  virtual ~KAbstractResourceLoader() = default;

  const std::string& Url() const { return url_; }
  bool IsCompleted() const { return isCompleted_; }
  bool IsError() const { return isError_; }
  bool IsSuccess() const { return !isError_ && hasResult_ && !isReadyDisposed_; }
  bool IsReadyDisposed() const { return isReadyDisposed_; }
  bool IsDisposed() const { return isDisposed_; }  // when it was still loading, that may never end
  int RefCount() const { return refCount_; }
  virtual float Progress() const { return isCompleted_ ? 1.0f : progress_; }
  virtual std::string Desc() const { return ""; }  // a description of the asset, for logs

  // With `now` everything that nobody uses is freed at once.
  void Release(bool now = false);
  // Called when the load ends, or at once when it has ended already.
  using LoaderDelgate = std::function<void(bool isOk)>;
  void AddCallback(LoaderDelgate callback);

  static void CheckGcCollect();  // called in each frame; collects every few seconds
  static void DoGarbageCollect();
  static void ForceDisposeAll();

  template <class T>
  static int GetCount()
  {
    return CountOf(typeid(T));
  }
  template <class T>
  static int GetRefCount(const std::string& url)
  {
    const auto loader = Find(typeid(T), url);
    return loader ? loader->RefCount() : 0;
  }

 protected:
  // Returns the shared loader of that class and path and counts one more user. Only a new loader follows
  // `mode`.
  template <class T>
  static std::shared_ptr<T> AutoNew(const std::string& url, LoaderMode mode, bool forceCreateNew = false)
  {
    auto loader = forceCreateNew ? nullptr : std::static_pointer_cast<T>(Find(typeid(T), url));
    if (!loader) {
      loader = std::make_shared<T>();
      Enter(loader, typeid(T), url, forceCreateNew);
      static_cast<KAbstractResourceLoader&>(*loader).Init(mode);
    }
    loader->Hold();
    return loader;
  }
  // When the load has ended, the callback gets what `result` returns. It gets none when the asset has another
  // type.
  template <class T, class Callback, class Result>
  static std::shared_ptr<T> AutoNew(const std::string& url, LoaderMode mode, const Callback& callback,
                                    Result (T::*result)() const, bool forceCreateNew = false)
  {
    const auto loader = AutoNew<T>(url, mode, forceCreateNew);
    if (!callback) return loader;
    // A plain pointer is safe here, as the loader lives longer than its callbacks.
    loader->AddCallback([callback, result, self = loader.get()](bool isOk) {
      const auto found = isOk ? (self->*result)() : std::remove_cvref_t<Result>();
      callback(static_cast<bool>(found), found);
    });
    return loader;
  }

  virtual void Init(LoaderMode mode) = 0;
  // Frees the asset. It is only called after the load has ended.
  virtual void DoDispose() {}
  void OnFinish(bool hasResult);
  bool IsBeenReleaseNow() const { return isReleasedNow_; }
  void SetProgress(float progress) { progress_ = progress; }

 private:
  static std::shared_ptr<KAbstractResourceLoader> Find(std::type_index type, const std::string& url);
  static void Enter(const std::shared_ptr<KAbstractResourceLoader>& loader, std::type_index type,
                    const std::string& url, bool isForcedNew);
  static int CountOf(std::type_index type);
  void Hold();
  void Dispose();

  std::string url_;
  std::type_index type_ = typeid(void);
  bool isForcedNew_ = false;
  bool hasResult_ = false, isCompleted_ = false, isError_ = false;
  bool isReadyDisposed_ = false, isReleasedNow_ = false, isDisposed_ = false;
  int refCount_ = 0;
  float progress_ = 0;
  std::vector<LoaderDelgate> callbacks_;
};

}  // namespace KelEngine
