#pragma once

#include <optional>

#include "engine/KAssetBundleFileLoader.h"
#include "engine/KAssetBundleParser.h"
#include "platform/base/Event.h"

namespace KelEngine {

// Opens an archive like `KAssetBundleFileLoader`, but from memory, where a filter may decode it first. What
// was loaded from it outlives it.
class KAssetBundleLoader : public KAbstractResourceLoader {
 public:
  using CAssetBundleLoaderDelegate = KAssetBundleFileLoader::Callback;

  static Event<std::string> NewAssetBundleLoaderEvent;             // told the name of each new one
  static Event<KAssetBundleLoader*> AssetBundlerLoaderErrorEvent;  // its bytes can't be read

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
