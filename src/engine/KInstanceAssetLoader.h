#pragma once

#include "engine/KTypedAssetLoader.h"
#include "platform/scene/Object.h"

namespace KelEngine {

// An object of one's own, made from a template. It goes with its loader.
class KInstanceAssetLoader : public KTypedAssetLoader {
 public:
  using Callback = Delegate<void(bool isOk, const Ref<Object>& made)>;

  static std::shared_ptr<KInstanceAssetLoader> Load(const std::string& url, const Callback& callback = {});
  const Ref<Object>& InstanceAsset() const { return instance_; }

  // Load the template ahead. The first gives its holder to the caller, the second keeps it for good.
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
