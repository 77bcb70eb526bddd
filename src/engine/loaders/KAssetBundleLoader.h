#pragma once

#include <optional>

#include "engine/loaders/KAssetBundleFileLoader.h"
#include "engine/loaders/KAssetBundleParser.h"
#include "platform/base/Event.h"

namespace KelEngine {

// Like `KAssetBundleFileLoader`, but it opens the archive from memory, so that a filter can decode it first.
// Assets that were loaded from it stay valid when it is closed.
class KAssetBundleLoader : public KAbstractResourceLoader {
 public:
  using CAssetBundleLoaderDelegate = KAssetBundleFileLoader::Callback;

  static Event<std::string> NewAssetBundleLoaderEvent;             // sent with the name of each new archive
  static Event<KAssetBundleLoader*> AssetBundlerLoaderErrorEvent;  // sent when its bytes can't be read

  static std::shared_ptr<KAssetBundleLoader> Load(const std::string& url,
                                                  const CAssetBundleLoaderDelegate& callback = {},
                                                  LoaderMode loaderMode = LoaderMode::Async);
  std::shared_ptr<Archive> Bundle() const { return parser_ ? parser_->Bundle() : nullptr; }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  static Routine Run(std::shared_ptr<KAssetBundleLoader> loader, LoaderMode mode);

  std::vector<std::shared_ptr<KAssetBundleLoader>> depLoaders_;
  std::optional<KAssetBundleParser> parser_;
};

}  // namespace KelEngine
