#pragma once

#include "engine/loaders/KTypedAssetLoader.h"
#include "platform/scene/Object.h"

namespace KelEngine {

// Makes an object from a template, for one user. The object is destroyed with its loader.
class KInstanceAssetLoader : public KTypedAssetLoader {
 public:
  using Callback = Delegate<void(bool isOk, const Ref<Object>& made)>;

  static std::shared_ptr<KInstanceAssetLoader> Load(const std::string& url, const Callback& callback = {});
  const Ref<Object>& InstanceAsset() const { return instance_; }

  // Both load the template before it is needed. With `Preload` the caller must release the loader;
  // `CoPreload` keeps it until the game ends.
  static std::shared_ptr<KAssetFileLoader> Preload(const std::string& path,
                                                   const Delegate<void(bool isOk)>& callback = {});
  static Routine CoPreload(std::string path, Delegate<void(bool isOk)> callback = {});

 protected:
  void OnFileLoaded(bool isOk) override;
  void DoDispose() override;

 private:
  Ref<Object> instance_;
};

}  // namespace KelEngine
