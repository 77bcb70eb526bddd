#pragma once

#include "engine/loaders/KAssetFileLoader.h"

namespace KelEngine {

// Base of the loaders for one type of asset. Each asset has an archive of its own. The asset belongs to a
// `KAssetFileLoader`, which other loaders may share; this loader keeps it until it is disposed.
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
