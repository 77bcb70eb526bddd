#pragma once

#include "engine/KAssetFileLoader.h"

namespace KelEngine {

// Base of the loaders of one kind of asset, each of which has an archive of its own. The asset is that of a
// file loader, which may have other holders, and which is held as long as this one lives.
class KTypedAssetLoader : public KAbstractResourceLoader {
 public:
  float Progress() const override { return file_ ? file_->Progress() : 0; }

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;
  virtual void OnFileLoaded(bool isOk) { OnFinish(isOk); }

  std::shared_ptr<KAssetFileLoader> file_;
};

}  // namespace KelEngine
